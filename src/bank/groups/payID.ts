import { flag, id, maybe, text, word } from '../fields';
import type { FormRows, ServiceRows } from '../rows';

/** By what others know a customer, and where his money arrives: in Hong Kong, and by PayNow in Singapore. */

const yesOrNo = word('Y', 'N');
const kind = word('MobileNo', 'emailAddress', 'HKID', 'fpsIdentifier');

const link = {
  /** Money that names no bank comes here. Before there is a link: it will have to. */
  isDefaultBank: yesOrNo,
  /** Money that names no bank goes to another one. */
  otherBankDefault: yesOrNo,
  /** The account to which it is linked. */
  registeredAccountNoUUID: text,
  registrationIDStatus: word('ACTIVE', 'DEACTIVATE'),
  /** Those that have a link to it, too. By the id it can be ended. */
  otherBanks: [{ id: text, bankName: text, isDefault: yesOrNo }],
};

const sourceAccount = { UUID: id, accountTitle: text, accountName: text, accountNumber: text };

/** "ADRS009": the directory has other particulars of the customer. "ADRS0010": there is no such link any more. */
const refusals = ['ADRS009', 'ADRS0010', 'ALREADY_LINKED'] as const;

/** What the customer wants of a link. */
const wish = {
  regType: maybe(kind),
  regNumber: maybe(text),
  defaultBank: maybe(yesOrNo),
  /** The account that is to get the money. */
  uuid: maybe(text),
};

const change = {
  fields: {
    ...wish,
    banksIdsForDeletion: text,
    updateType: maybe(word('ACTIVATE')),
    /** He knows that the directory has other particulars of him. */
    cmrDeleteFlag: maybe(yesOrNo),
  },
  refuses: refusals,
} as const;

export const fpsAddressing = {
  /** All by which the customer is known, or could be. Each change begins with it, too. */
  'fpsAddressing/fps_setup': {
    '': {
      fields: {
        _eventId: word(''),
        hkid_enabled: word('true'),
        fpsFlow: word('FPS_REGISTRATION'),
        isFpsSipSupported: text,
        isRCSupportedInSOF: maybe(word('true')),
      },
      reply: {
        proxies: [
          {
            regType: kind,
            /** As the customer may see it. */
            regNumber: id,
            ...link,
          },
        ],
      },
      refuses: ['FPS_DOWN'],
    },
  },
  /** To which a number or an address can be linked. */
  'fpsAddressing/fps_source_accounts': {
    EVT_SOURCE_ACCOUNT: {
      fields: {
        srcAccountsRetrieval: word('REG_ACCOUNT_RETRIVAL'),
        screenName: word('fps_manage'),
        regType: kind,
        regNumber: text,
        isDefaultBank: maybe(yesOrNo),
      },
      reply: { srcAccounts: [sourceAccount] },
    },
  },
  /** Links a number or an address to an account. */
  'fpsAddressing/fps_confirm': {
    REGISTER_FPS: { fields: { ...wish, idForDelete: text }, refuses: refusals },
  },
  'fpsAddressing/fps_manage': {
    /** Moves a link to another account, changes the default bank, or wakes what sleeps. */
    UPDATE_FPS: change,
    /** Ends a link. */
    DEREGISTER_FPS: change,
    /** Ends links that other banks have. */
    DELINK_OTHER_BANKS: change,
  },
} as const satisfies FormRows;

/** How the pages know a link. */
const reference = { proxyAccountIdType: kind, registrationReferenceId: text };

const linked = {
  body: { proxyId: text, accountId: text },
  refuses: ['ALREADY_LINKED'],
} as const;

export const payID = {
  /** All by which the customer is known, or could be, and the accounts that can be linked. */
  'payID/accountProxyDetails': {
    reply: {
      accountProxyDetails: [
        {
          /** Without a reference, the customer has no link here yet. The id is the number, as he may see it. */
          accountProxy: { ...reference, proxyAccountId: text },
          ...link,
        },
      ],
      sourceAccounts: [sourceAccount],
    },
  },

  /** Links a number or an address. An e-mail address is linked once the customer has given the code that goes to it. */
  'payID/accountProxyRegistration': {
    body: { proxyAccountIdType: kind, proxyAccountId: text, accountId: text, defaultBank: yesOrNo },
    refuses: refusals,
  },

  /** Moves a link to another account, changes the default bank, or wakes what sleeps. */
  'payID/accountProxyMaintenance': {
    body: {
      ...reference,
      accountProxyChangeFlag: flag,
      accountId: maybe(text),
      defaultBank: maybe(yesOrNo),
      cmrDeleteFlag: maybe(yesOrNo),
    },
    refuses: refusals,
  },

  /** Ends a link. */
  'payID/accountProxyDeregistration': {
    body: { ...reference, cmrDeleteFlag: maybe(yesOrNo) },
    refuses: refusals,
  },

  /** Sends the code to an e-mail address that is to be linked. */
  'payID/sendEmailOtp': { body: { regNumber: text } },
  /** Takes the code: the address is linked. */
  'payID/verifyEmailOtp': { body: { regNumber: text, verifyCode: text } },

  /** Links a number of PayNow to an account. */
  'payID/payNowRegistration': { ...linked, body: { ...linked.body, nickname: maybe(text) } },
  /** Links a number to another account. */
  'payID/payNowUpdate': linked,
  /** Ends a number's link. */
  'payID/payNowDeRegistration': { body: { proxyId: text } },
} as const satisfies ServiceRows;
