/**
 * The app writes dates and names in the phone's language. The tests read them in American English,
 * whatever the computer's own is: Node takes that from its environment, once, as it starts.
 */
const american: ProxyHandler<Function> = {
  apply: (format, self, [locale = 'en-US', options]) =>
    Reflect.apply(format, self, [locale, options]),
  construct: (format, [locale = 'en-US', options]) => Reflect.construct(format, [locale, options]),
};

for (const name of ['Collator', 'DateTimeFormat', 'DisplayNames', 'NumberFormat'] as const) {
  Object.assign(Intl, { [name]: new Proxy(Intl[name], american) });
}
