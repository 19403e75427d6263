package com.ovrin.chatservice.model;

public final class LanguageItem {
    public String key;
    public String langValue;

    private LanguageItem() { throw new IllegalStateException("the game runs no constructor"); }
}
