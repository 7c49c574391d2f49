const builtIn = () => ({
  isDigiPassSupported: 'true',
  transactionSigningCheck: 'true',
  unlockCodeLength: '6',
  otpMaxLengthValue: '6',
  digipassOtpTransLeng: '8',
  transactionSigningLength: '10',
  OTPexpiryTime: '96',
  transSigningValidChar: '[0-9]',
  dpAuthenticating: 'Authenticate',
  digipassthinMFA: 'Use Quenlo<sup>&reg;</sup> Token',

  isDPAcctSummCTAVisibility: 'true',
  isDPADACTAVisibility: 'true',
  isDigiPassOverWrite: 'true',
  showMarketingAtSignon: 'true',
  isShowTransactionSigningAtVG: 'true',
  digipassLinkAtBrisquelDashboard: 'true',
  digipassLinkAtBrisquelADA: 'true',
  digipassLinkAtBrisquelSignon: 'true',
  otherOTPEnable: 'true',
  showDigipassOTP: 'true',
  isShowDigipassUpgrade: 'true',
  showDigipassUpradeAfterDevice: 'true',
  addPayeeDPRegCheck: 'true',

  digipassGoToSelfService: 'false',
  anyErrorSmsHwHide: 'false',
  isShowRegUnlockSetupTnC: 'false',
  addPayeeDPRegCheckNoToken: 'false',

  digipassAuthenticatioInfo: '',
  txsAuthenticatioInfo: '',
  setUpErrorMismatchText: '',
  setUpErrorLaterText: '',
  setUpErrorContinueText: '',
  okBtn: '',
  yesBtn: '',
  noBtn: '',
  isMismatchInlineError: '',
  isWeakUnlockCodeError: '',
  digipassCancelContent: '',
  defaultSdkErrorMsg: '',
  txsDiscText: '',
  transactionSigning: '',
  dpDiscText: '',
});
type Rules = Partial<ReturnType<typeof builtIn>>;

/** A market's rules replace the built-in ones whole, but only when they hold both of these. */
export const softTokenRules =
  ({ getIsDigipassSupportedEnv: own }: { readonly getIsDigipassSupportedEnv?: Rules }) =>
  (): Rules =>
    own?.digipassAuthenticatioInfo !== undefined && own.isDigiPassSupported !== undefined ? own : builtIn();
