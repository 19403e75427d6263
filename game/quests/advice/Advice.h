#pragma once

/// One way to grow stronger.
struct Advice {
    enum Name {
        UpgradeMusterYard,
        Research,
        RaiseLordLevel,
        WearEquipment,
        Forge,
        HuntMonsters,
        BuyFood,
        BuyMilitia,
        BuyWood,
        BuyStone,
        BuyIron,
        BuyItems,
        VisitStore,
        ExploreRelics,
        SeeQuests,
        SeeDailyTasks,
        RaiseVip,
        Craft,
        HuntGoblins,
        CollectTaxes,
        CollectFromVillages,
        JoinEvents,
        FightCampaign,
        SweepCampaign,
        Fish,
        GatherMilitia,
        LearnTalents,
        TrainSoldiers,
        ActivateVip,
    };
    static const Advice& of(Name name);

    Name name;
    const char* picture;
    const char* caption;  // a text key
    /// Leads from the popup in front to where it is done; or tells why not, and leaves the popup open.
    void (*follow)();
};
