/** Other banks, and this one, by the codes of branches. */
export const ownBranch = '100200';

const banks: Readonly<Record<string, string>> = {
  [ownBranch]: 'Quenlo',
  '204410': 'Fernhill Bank',
  '318005': 'Harbour Savings Bank',
};

export const bankOfBranch = (code = ''): string | undefined =>
  Object.hasOwn(banks, code) ? banks[code] : undefined;
