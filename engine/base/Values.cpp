/*
 * Reads texts and numbers as one another and keeps values in ordered dictionaries and in arrays.
 * Text that cannot be read as a number gives 0, and whole numbers beyond the range are held at its
 * nearer limit, so callers need no error path. A dictionary stores its entries in a row; removing
 * one merely empties its place, and a hash index of positions helps once the row grows long.
 * Tidying closes the gaps, which shifts positions, so the index is rebuilt with it.
 */
#include "engine/base/Values.h"

#include <charconv>
#include <cmath>
#include <limits>

namespace engine {

namespace {

/// The text from where `std::from_chars` can read it: that takes neither spaces nor a plus.
std::string_view withoutSpaceOrPlus(std::string_view text) {
    size_t start = text.find_first_not_of(" \t\r\n\v\f");
    if (start == std::string_view::npos) return {};
    text.remove_prefix(start);
    // The plus stays in front of a minus, so that "+-5" fails to parse and gives 0 instead of -5.
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    return text;
}

// Casting NaN or a number beyond the range to an integer is undefined, so those cases are settled
// before the cast. It cuts towards zero: 2.9 gives 2 and -2.9 gives -2.
int64_t heldWithinRange(double number) {
    using Limits = std::numeric_limits<int64_t>;
    if (std::isnan(number)) return 0;
    // The largest whole number is not a double: what rounds up to its power of two is already outside.
    if (number >= std::ldexp(1.0, Limits::digits)) return Limits::max();
    if (number <= double(Limits::min())) return Limits::min();
    return int64_t(number);
}

}  // namespace

int64_t integerOf(std::string_view text) {
    text = withoutSpaceOrPlus(text);
    int64_t number = 0;
    auto result = std::from_chars(text.data(), text.data() + text.size(), number);
    // The parser leaves `number` untouched here, so the sign picks the limit. Digits were read, so
    // the text is not empty. Text without leading digits keeps the 0, while "12px" gives 12.
    if (result.ec == std::errc::result_out_of_range)
        return text[0] == '-' ? std::numeric_limits<int64_t>::min() : std::numeric_limits<int64_t>::max();
    return number;
}

double numberOf(std::string_view text) {
    text = withoutSpaceOrPlus(text);
    double number = 0;
    auto result = std::from_chars(text.data(), text.data() + text.size(), number);
    // `std::from_chars` also accepts "inf" and "nan"; they become 0. So does a number too large
    // for a double, unlike in `integerOf`, which holds it at the limit.
    return result.ec == std::errc{} && std::isfinite(number) ? number : 0;
}

bool flagOf(std::string_view text) { return !text.empty() && text != "0" && text != "false"; }

std::string textOf(int64_t number) { return std::to_string(number); }

std::string textOf(double number) {
    char digits[64];
    auto end = std::to_chars(digits, digits + sizeof digits, number).ptr;
    return {digits, end};
}

static int32_t nearestInt(int64_t number) {
    // Clamping comes before the cast, which would otherwise keep just the low bits: 4294967297
    // would turn into 1.
    return int32_t(std::clamp<int64_t>(number, std::numeric_limits<int32_t>::min(), std::numeric_limits<int32_t>::max()));
}

int intOf(std::string_view text) { return nearestInt(integerOf(text)); }

int32_t Value::integer() const { return nearestInt(integer64()); }

int64_t TextValue::integer64() const { return integerOf(m_text); }

double TextValue::number() const { return numberOf(m_text); }

bool TextValue::flag() const { return flagOf(m_text); }

template <class T>
int64_t NumberValue<T>::integer64() const {
    if constexpr (std::floating_point<T>) return heldWithinRange(m_value);
    else return int64_t(m_value);
}

// `integer64` is defined in this source file, so each kind used elsewhere must be instantiated
// here; a new kind needs its own line.
template class NumberValue<int32_t>;
template class NumberValue<int64_t>;
template class NumberValue<float>;
template class NumberValue<double>;
template class NumberValue<bool>;

// The longest 64-bit number has 20 characters with its sign, so the buffer suffices. No null is
// written, since the key's view carries the length.
size_t DictionaryKey::writeDigits(int64_t number) {
    return size_t(std::to_chars(m_digits, m_digits + sizeof m_digits, number).ptr - m_digits);
}

// Up to this many entries a walk over the keys beats hashing.
static constexpr size_t walkable = 8;

uint32_t Dictionary::find(std::string_view key) const {
    if (m_index.empty()) {
        for (uint32_t i = 0; i < m_entries.size(); ++i)
            if (m_entries[i].value && m_entries[i].key == key) return i;
        return none;
    }
    // The slot count is a power of two, so the mask does the work of a modulo. Slots of removed
    // entries still hold their positions and are stepped over; emptying them would cut off keys
    // stored further along. The search ends because at least half the slots are free.
    size_t mask = m_index.size() - 1;
    for (size_t slot = std::hash<std::string_view>{}(key)&mask; m_index[slot] != none; slot = (slot + 1) & mask) {
        auto& entry = m_entries[m_index[slot]];
        if (entry.value && entry.key == key) return m_index[slot];
    }
    return none;
}

Object* Dictionary::object(const DictionaryKey& key) const {
    uint32_t position = find(key.text());
    return position == none ? nullptr : m_entries[position].value.get();
}

void Dictionary::setObject(const DictionaryKey& key, Object* value) {
    Ref<Object> kept = value;  // the old value may be all that holds the new one
    remove(key);
    if (!value) return;
    // With 5 places of which 3 are empty, 3 > 2 and the row is tidied. This bounds the waste when
    // the same keys are set over and over.
    if (m_removed > m_entries.size() / 2) tidy();
    m_entries.push_back({std::string(key.text()), std::move(kept)});
    // The ninth entry finds no index and has one built. Later the index is rebuilt as soon as it
    // has fewer than two slots for each entry.
    if (m_entries.size() > walkable && m_index.size() < m_entries.size() * 2) tidy();
    else if (!m_index.empty()) addToIndex(uint32_t(m_entries.size() - 1));
}

void Dictionary::remove(const DictionaryKey& key) {
    uint32_t position = find(key.text());
    if (position == none) return;
    ++m_removed;
    Ref<Object> dropped = std::move(m_entries[position].value);  // dies when the dictionary is whole again
}

void Dictionary::clear() {
    m_index.clear();
    m_removed = 0;
    // The objects die at the end of the method, when the dictionary is already empty and can be
    // used by their destructors.
    auto dropped = std::move(m_entries);
    m_entries.clear();
}

// Does not look for an equal key: `setObject` has removed the older entry, so a key has one live
// entry at most.
void Dictionary::addToIndex(uint32_t position) {
    size_t mask = m_index.size() - 1;
    size_t slot = std::hash<std::string_view>{}(m_entries[position].key) & mask;
    while (m_index[slot] != none) slot = (slot + 1) & mask;
    m_index[slot] = position;
}

void Dictionary::tidy() {
    std::erase_if(m_entries, [](const Entry& entry) { return !entry.value; });
    m_removed = 0;
    m_index.clear();
    if (m_entries.size() <= walkable) return;
    // Starts with at least four slots for each entry: 9 entries need 36, so 32 is doubled to 64.
    // The row can then double before the next rebuild.
    size_t slots = 32;
    while (slots < m_entries.size() * 4) slots *= 2;
    m_index.assign(slots, none);
    for (uint32_t i = 0; i < m_entries.size(); ++i) addToIndex(i);
}

std::vector<std::string> Dictionary::keys() const {
    std::vector<std::string> keys;
    keys.reserve(size());
    for (auto& entry : *this) keys.push_back(entry.key);
    return keys;
}

// Objects that are not values cannot be cloned, so the copy shares them with the original. Null
// stays null.
static Object* cloneOf(Object* object) {
    auto* value = dynamic_cast<Value*>(object);
    return value ? value->clone() : object;
}

Value* Dictionary::clone() const {
    auto* copy = create();
    for (auto& entry : *this) copy->set(entry.key, cloneOf(entry.value));
    return copy;
}

void Array::insert(size_t index, Object* object) {
    // An index beyond the end appends.
    m_objects.emplace(m_objects.begin() + ptrdiff_t(std::min(index, m_objects.size())), object);
}

void Array::replace(size_t index, Object* object) {
    if (index < m_objects.size()) m_objects[index] = object;
}

void Array::remove(const Object* object) {
    int index = indexOf(object);
    if (index >= 0) removeAt(size_t(index));
}

void Array::removeAt(size_t index) {
    if (index >= m_objects.size()) return;
    // Holds the object until the row is closed again, in case its destructor uses this array.
    Ref<Object> dropped = std::move(m_objects[index]);
    m_objects.erase(m_objects.begin() + ptrdiff_t(index));
}

int Array::indexOf(const Object* object) const {
    auto found = std::find(m_objects.begin(), m_objects.end(), object);
    return found == m_objects.end() ? -1 : int(found - m_objects.begin());
}

// Iteration ends at the first empty slot, although `size` counts the slots after it too.
const Ref<Object>* Array::end() const { return std::find(m_objects.data(), m_objects.data() + m_objects.size(), nullptr); }

template <class T>
static T* cloneOfElements(const T& array) {
    auto* copy = T::create();
    // Goes by index, since a range loop would stop at an empty slot and lose the rest.
    for (size_t i = 0; i < array.size(); ++i) copy->add(cloneOf(array.object(i)));
    return copy;
}

Value* Array::clone() const { return cloneOfElements(*this); }

Value* IntArray::clone() const { return cloneOfElements(*this); }

}  // namespace engine
