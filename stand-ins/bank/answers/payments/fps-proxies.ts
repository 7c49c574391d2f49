/*
 * Answers requests to show, link, change and remove the proxies by which a customer gets money.
 * Forms and services are two ways in, and both end in the same register, update and remove, which
 * change the proxy records in place. A link for an e-mail address first waits in a map of the
 * visit and reaches the proxy once its code has been taken. What is told of a link comes from
 * linkTold, which maintain and removeElsewhere also read back.
 */
import type { Answers, Call, FormCall, ServiceCall } from '#stand-ins/bank/answer';
import { notYours } from '#stand-ins/bank/books/books';
import { payerIn } from '#stand-ins/bank/books/cash-accounts';
import {
  type AccountLink,
  linkOf,
  proxiesOf,
  type Proxy,
  proxyAccountsOf,
  proxyOf,
  shownValue,
} from '#stand-ins/bank/books/proxies';
import type { Account } from '#stand-ins/bank/books/records';
import { sendCodeTo, takeCode } from '#stand-ins/bank/change-codes';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const kinds = {
  mobile: 'MobileNo',
  email: 'emailAddress',
  identity: 'HKID',
  schemeNumber: 'fpsIdentifier',
} as const;

const flag = (is: boolean): 'Y' | 'N' => (is ? 'Y' : 'N');

const accountView = (account: Account) => ({
  UUID: account.id,
  accountName: account.name,
  accountNumber: masked(account),
});

/**
 * A default is told even if nobody has chosen one: without other banks it is this one, linked or
 * not, otherwise the first of them. For a link that is not the default beside two other banks,
 * isDefaultBank is N, the first bank says Y and the second N.
 */
function linkTold(proxy: Proxy) {
  const link = linkOf(proxy);
  const { id, otherBanks = [] } = proxy;
  const isFirst = otherBanks.length === 0;
  const isDefault = link?.isDefault ?? false;
  return {
    isDefaultBank: flag(isDefault || isFirst),
    ...(link && {
      registeredAccountNoUUID: link.account.id,
      registrationIDStatus: link.isAsleep ? ('DEACTIVATE' as const) : ('ACTIVE' as const),
    }),
    otherBanks: otherBanks.map(({ name, code }, place) => ({
      id: `${id}/${code}`,
      bankName: name,
      isDefault: flag(!isDefault && place === 0),
    })),
  };
}

const told = (proxy: Proxy) => ({
  regType: kinds[proxy.kind],
  regNumber: shownValue(proxy),
  ...linkTold(proxy),
});

const details = (proxy: Proxy) => ({
  accountProxy: {
    proxyAccountIdType: kinds[proxy.kind],
    proxyAccountId: shownValue(proxy),
    ...(linkOf(proxy) && { registrationReferenceId: proxy.id }),
  },
  ...linkTold(proxy),
});

/** What the customer wants of a link, in whichever words he has asked. */
interface Wish {
  readonly accountId: unknown;
  readonly defaultBank: unknown;
  /** He knows that the directory has other particulars of him. */
  readonly cmrDeleteFlag?: unknown;
  readonly updateType?: unknown;
}

/**
 * Anything but an exact Y makes the link not the default. The new object has no isAsleep, which is
 * how update wakes a link.
 */
function linkIn(call: Call, { accountId, defaultBank }: Wish): AccountLink {
  const account = payerIn(proxyAccountsOf(call), accountId);
  return { account, isDefault: defaultBank === 'Y' };
}

/** Links that wait for the code which has gone to the address. */
const waiting = remember(() => new Map<Proxy, AccountLink>());

/**
 * Only an e-mail address has to wait; its proxy.link stays unset until verifyEmailOtp. Asking
 * again before that replaces the waiting link, so the account named last gets linked.
 */
function register(call: Call, proxy: Proxy, wish: Wish): object {
  if (proxy.link) throw new Refusal('ALREADY_LINKED', 'It is linked already.');
  const link = linkIn(call, wish);
  if (proxy.kind !== 'email') proxy.link = link;
  else {
    waiting(call.session.visit).set(proxy, link);
    sendTo(call, proxy);
  }
  return {};
}

const addressOf = ({ value }: Proxy) => ({ profileUpdatePart: 'fps', value });

const sendTo = (call: Call, proxy: Proxy) => sendCodeTo(call, proxy.value, addressOf(proxy));

/**
 * Goes by the proxy's own value, while proxyWith goes by the shown one. Links asked for in another
 * visit are not found.
 */
function waitingIn(call: ServiceCall) {
  const found = [...waiting(call.session.visit)].find(([{ value }]) => value === call.body['regNumber']);
  if (!found) throw new Refusal('NO_CODE', 'This code is no longer good. Please ask for a new one.');
  return found;
}

/** The link that is to be changed or removed. */
function linkedHere(proxy: Proxy, { cmrDeleteFlag }: Pick<Wish, 'cmrDeleteFlag'>): AccountLink {
  const link = linkOf(proxy);
  if (!link) throw new Refusal('ADRS0010', 'It is not linked here any more.');
  if (proxy.isOutdated && cmrDeleteFlag !== 'Y')
    throw new Refusal('ADRS009', 'The directory has other particulars of you.');
  return link;
}

/**
 * Replaces the whole link, so a sleeping one wakes by it. That is why it needs the explicit
 * ACTIVATE: a mere change of account must not wake it unasked.
 */
function update(call: Call, proxy: Proxy, wish: Wish): object {
  if (linkedHere(proxy, wish).isAsleep && wish.updateType !== 'ACTIVATE')
    throw new Refusal('ASLEEP', 'Please reactivate it first.');
  proxy.link = linkIn(call, wish);
  delete proxy.isOutdated;
  return {};
}

/**
 * Calls linkedHere for its refusals alone. Other banks stay on the proxy, and the first of them is
 * then told as the default.
 */
function remove(proxy: Proxy, wish: Pick<Wish, 'cmrDeleteFlag'>): object {
  linkedHere(proxy, wish);
  delete proxy.link;
  delete proxy.isOutdated;
  return {};
}

function removeElsewhere(call: FormCall): object {
  // All or nothing: one id that linkTold has not given out refuses the whole request, and so does
  // a missing field. An id joins proxy and bank, so p1/024 takes bank 024 from p1 and leaves it on
  // p2.
  const ids = new Set(call.fields['banksIdsForDeletion']?.split(','));
  const all = proxiesOf(call);
  const known = new Set(all.flatMap((proxy) => linkTold(proxy).otherBanks.map(({ id }) => id)));
  if (ids.size === 0 || ![...ids].every((id) => known.has(id)))
    throw new Refusal('ADRS0010', 'This link is gone already.');
  for (const proxy of all) {
    proxy.otherBanks = proxy.otherBanks?.filter(({ code }) => !ids.has(`${proxy.id}/${code}`));
    const link = linkOf(proxy);
    // With no other bank left, the link here becomes the default. That goes for each linked proxy,
    // even if nothing was taken from it.
    if (link && !proxy.otherBanks?.length) proxy.link = { ...link, isDefault: true };
  }
  return {};
}

/** By its kind and number, for who has no reference to it. */
function proxyWith(call: Call, kind: unknown, number: unknown): Proxy {
  const proxy = proxiesOf(call).find((one) => kinds[one.kind] === kind && shownValue(one) === number);
  if (!proxy) throw notYours();
  return proxy;
}

const proxyIn = (call: FormCall) => proxyWith(call, call.fields['regType'], call.fields['regNumber']);
const wishIn = ({ fields: { uuid: accountId, ...wish } }: FormCall): Wish => ({
  accountId,
  defaultBank: wish['defaultBank'],
  cmrDeleteFlag: wish['cmrDeleteFlag'],
  updateType: wish['updateType'],
});

/** Changes the link, or wakes it as it is. */
function maintain(call: ServiceCall): object {
  const { registrationReferenceId, accountProxyChangeFlag, ...body } = call.body;
  const proxy = proxyOf(call, registrationReferenceId);
  const { cmrDeleteFlag, accountId, defaultBank } = body;
  if (accountProxyChangeFlag === true) return update(call, proxy, { accountId, defaultBank, cmrDeleteFlag });
  // Without the change flag, the link is written again as linkTold tells it. One that is not the
  // default but has no other bank beside it is told as Y, and so comes back as the default. An
  // unlinked proxy has no account to hand on, but update refuses it before looking for one.
  const { registeredAccountNoUUID, isDefaultBank } = linkTold(proxy);
  return update(call, proxy, {
    accountId: registeredAccountNoUUID,
    defaultBank: isDefaultBank,
    cmrDeleteFlag,
    updateType: 'ACTIVATE',
  });
}

/**
 * The codes for e-mail addresses go without this proof, but they reach only links that a protected
 * registration has set waiting.
 */
const proof = 'authentication/ManageFPS';

/** Customers get money by their mobile number, e-mail address, identity number or a number of the scheme's own. */
export const fpsProxies: Answers = {
  markets: { HK: { featureRules: { isFpsSipSupported: true } } },
  ways: [
    {
      group: 'Payments',
      label: 'Get money by FPS',
      key: 'LUMORA_FPSPROXIES',
      shows: 'Get money by FPS',
      markets: ['HK'],
    },
    {
      group: 'Payments',
      label: 'FPS registration',
      key: 'FPSREGISTRATION',
      shows: 'FPS registration',
      markets: ['HK'],
    },
  ],
  forms: {
    'fpsAddressing/fps_setup': { '': (call) => ({ proxies: proxiesOf(call).map(told) }) },
    'fpsAddressing/fps_source_accounts': {
      EVT_SOURCE_ACCOUNT: (call) => ({ srcAccounts: proxyAccountsOf(call).map(accountView) }),
    },
    'fpsAddressing/fps_confirm': {
      REGISTER_FPS: protect(proof, (call: FormCall) => register(call, proxyIn(call), wishIn(call))),
    },
    'fpsAddressing/fps_manage': {
      UPDATE_FPS: protect(proof, (call: FormCall) => update(call, proxyIn(call), wishIn(call))),
      DEREGISTER_FPS: protect(proof, (call: FormCall) => remove(proxyIn(call), wishIn(call))),
      DELINK_OTHER_BANKS: protect(proof, removeElsewhere),
    },
  },
  services: {
    'payID/accountProxyDetails': (call) => ({
      accountProxyDetails: proxiesOf(call).map(details),
      sourceAccounts: proxyAccountsOf(call).map(accountView),
    }),
    'payID/accountProxyRegistration': protect(proof, (call: ServiceCall) => {
      const { proxyAccountIdType, proxyAccountId, accountId, defaultBank } = call.body;
      return register(call, proxyWith(call, proxyAccountIdType, proxyAccountId), { accountId, defaultBank });
    }),
    'payID/accountProxyMaintenance': protect(proof, maintain),
    'payID/accountProxyDeregistration': protect(proof, (call: ServiceCall) => {
      const { registrationReferenceId, cmrDeleteFlag } = call.body;
      return remove(proxyOf(call, registrationReferenceId), { cmrDeleteFlag });
    }),
    'payID/sendEmailOtp': (call) => {
      const [proxy] = waitingIn(call);
      sendTo(call, proxy);
      return {};
    },
    'payID/verifyEmailOtp': (call) => {
      const [proxy, link] = waitingIn(call);
      // The code comes first: if takeCode throws, the proxy stays unlinked and the link goes on
      // waiting. Deleting the entry keeps it from being verified twice.
      takeCode(call, addressOf(proxy), String(call.body['verifyCode']));
      proxy.link = link;
      waiting(call.session.visit).delete(proxy);
      return {};
    },
  },
};
