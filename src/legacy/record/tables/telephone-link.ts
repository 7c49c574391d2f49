/** Markup of a number that a tap dials. */
export const telephoneLink = (number: string, label = number): string =>
  `<a class="KT-assistancerequiredTel" href="tel:${number.replaceAll(' ', '')}">${label}</a>`;
