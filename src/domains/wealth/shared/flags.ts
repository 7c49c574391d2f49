/** Of the country or union whose money it is: a currency's code begins with its letters. Gold and the like have none. */
export const flagOf = (currencyCode: string): string =>
  /^[A-WYZ][A-Z]{2}$/.test(currencyCode)
    ? String.fromCodePoint(...[0, 1].map((place) => 0x1_f1_a5 + currencyCode.charCodeAt(place)))
    : '';
