/** What the sign-on page says of a module that a link leads to. */
const signOnTexts: ReadonlyMap<string, string> = new Map(
  [
    'UVRO',
    'EPP',
    'EPPINQ',
    'ESTATEMENT',
    'FHW',
    'INVESTMENTDOCS',
    'ADA',
    'COD',
    'AddPayee',
    'OTD',
    'PSN',
    'PaymentAndTransfer',
    'PromptPayTxn',
    'PromptPayManage',
    'RiskProfile',
    'TALVANE',
  ].map((module) => [module, '']),
);

/**
 * By module: "true" in second place keeps the text on the sign-on page hidden, in fourth place it shows one;
 * the third names the menu row to mark once the module is reached. The others are not read.
 */
const modules: Readonly<Record<string, readonly string[]>> = {
  PaymentAndTransfer: ['', 'false', '', 'true', 'true'],
};

export const deepLinks = {
  getIsDeeplinkingApplicable: 'true',
  getDeeplinkFunction: modules,
  getDeeplinkModuleChangePopupContent: { notifyText: '', cancelBtn: '', okBtn: '' },
  getDeeplinkSignonGenericText: '',
  /** {0} stands for the module's own text. */
  getDeeplinkSignonDynamicText: '',
  getDeeplinkModuleSignonText: (module: string) => signOnTexts.get(module),
};
