/** As people call it. Of a code that isn't one, such as "100 JPY", nobody knows more than that. */
export const currencyNamed = (code: string, locale: string): string =>
  /^[a-z]{3}$/i.test(code)
    ? (new Intl.DisplayNames(locale.replace('_', '-'), { type: 'currency' }).of(code) ?? code)
    : code;
