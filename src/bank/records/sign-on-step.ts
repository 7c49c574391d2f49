import { anything, loose, text, word } from '../fields';

export const stepHeaders = { 'Content-Type': word('application/json;charset=UTF-8') };

/** What takes a visitor's flow further: the key of the step before. */
export const stepKey = { _eventId: text, _flowExecutionKey: text };

/** What the sign-on server says to each step of a visitor who proves who he is. */
export const stepAnswer = {
  flow: {
    /** The page that comes next. */
    screenId: word(
      'CardDetails',
      'CardNotActivated',
      'CodeEntry',
      'Dashboard',
      'Disagree',
      'NewPassword',
      'NewPin',
      'SignOff',
      'Summary',
      'TermsAndConditions',
      'UserIdPassword',
    ),
    _flowExecutionKey: text,
  },
  content: anything,
  signoffLink: text,
  errorCode: text,
  /** For the customer. */
  ErrorMsg: text,
  /** The session under which fraud detection wants the device to be profiled, and where. */
  profilingOrgId: text,
  profilingHostname: text,
  tmxSessionId: text,
};

/** Where the customer can get a one-time code. */
export const codeOffer = {
  maskedMobilePhone: text,
  hasSoftwareToken: loose,
  hasHardwareToken: loose,
};
