/*
 * Registers a customer's mobile number and e-mail address for receiving money, and decides which
 * of his accounts take part. The state of an account isn't stored as such: it is read from the
 * link of the mobile number, which names one main account and any further ones. A change works out
 * the new state of every account first, and then writes a whole new link. The address shares the
 * link of the number, but only once its owner has sent back a code, so the number always has to be
 * registered first.
 */
import type { Answer } from '#bank/calls';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { notYours } from '#stand-ins/bank/books/books';
import {
  type FurtherAccount,
  linkOf,
  proxiesOf,
  type Proxy,
  proxyAccountsOf,
} from '#stand-ins/bank/books/proxies';
import type { Account } from '#stand-ins/bank/books/records';
import { sendCodeTo, takeCode } from '#stand-ins/bank/change-codes';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { paged } from '#stand-ins/bank/paged';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Free accounts don't appear in the link at all. The other two states are read from isAsleep for
 * the main account, and from isSuspended for a further one.
 */
type Status = 'free' | 'active' | 'suspended';

/** Which accounts a change takes, and what it makes of them. */
const changes = new Map<unknown, readonly [from: Status, to: Status]>([
  ['REGISTER', ['free', 'active']],
  ['ADD', ['free', 'active']],
  ['BLOCK', ['active', 'suspended']],
  ['UNBLOCK', ['suspended', 'active']],
  ['REMOVE', ['active', 'free']],
]);

/** The customer's number or address: the one that is registered, else the one that he has now. */
function proxyIn(call: Call, kind: Proxy['kind']): Proxy {
  const all = proxiesOf(call).filter((one) => one.kind === kind);
  // A registered one wins even if the customer has another by now, so that his registration can
  // still be seen, changed and ended.
  const proxy = all.find(({ link }) => link) ?? all[0];
  if (!proxy) throw new Refusal('NO_CONTACT', 'Please give us your mobile number first.');
  return proxy;
}

/** In the order in which the customer has them. */
function accountsOf(call: Call) {
  // The mobile number's link alone decides. The address has either the same one or none.
  const link = linkOf(proxyIn(call, 'mobile'));
  const statusOf = (account: Account): Status => {
    if (account === link?.account) return link.isAsleep ? 'suspended' : 'active';
    const further = link?.further?.find((one) => one.account === account);
    if (!further) return 'free';
    return further.isSuspended ? 'suspended' : 'active';
  };
  return proxyAccountsOf(call).map((account) => ({ account, status: statusOf(account) }));
}

function registrationOf(call: Call): Answer<'manageNPSS/getNPSSDetails'> {
  const [mobile, email] = [proxyIn(call, 'mobile'), proxyIn(call, 'email')];
  // PENDING means that the number is registered while the address still waits for its code.
  return {
    status: !mobile.link ? 'NOT_REGISTERED' : email.link ? 'REGISTERED' : 'PENDING',
    mobileNumber: mobile.value,
    emailAddress: email.value,
    accounts: accountsOf(call)
      .filter(({ status }) => status !== 'free')
      .map(({ account, status }) => ({
        accId: account.id,
        isDefault: account === linkOf(mobile)?.account && status === 'active',
        isSuspended: status === 'suspended',
      })),
  };
}

function change(call: ServiceCall) {
  const { change: kind, accIds, defaultAccId } = call.body;
  const [mobile, email] = [proxyIn(call, 'mobile'), proxyIn(call, 'email')];
  // Refuses in two cases: registering when there is a link already, and anything else when there
  // is none.
  if ((kind === 'REGISTER') === Boolean(mobile.link))
    throw new Refusal('WRONG_STATE', 'Your registration has changed in the meantime.');
  // A repeated id counts once. Whatever isn't an array counts as no ids at all.
  const ids = Array.isArray(accIds) ? new Set<unknown>(accIds) : new Set();
  // DEFAULT isn't in the table, and neither is an unknown kind, so both have no states here. The
  // next check tells them apart.
  const [from, to] = changes.get(kind) ?? [];
  // A new default goes without ids, as it moves no account to another state. Every other kind has
  // to be in the table and name at least one account.
  if (kind === 'DEFAULT' ? ids.size > 0 : !from || !to || ids.size === 0)
    throw new Refusal('NO_CHANGE', 'There is nothing to change.');
  const before = accountsOf(call);
  const isRight = (id: unknown) => before.some(({ account, status }) => account.id === id && status === from);
  // One wrong id refuses the whole change: it has to be the customer's and in the state that this
  // kind starts from. With DEFAULT there are no ids, so this passes.
  if (![...ids].every(isRight)) throw notYours();

  // With DEFAULT nothing changes here, and only the choice of the main account below has an
  // effect.
  const after = before.map((one) => (to && ids.has(one.account.id) ? { ...one, status: to } : one));
  const active = after.filter(({ status }) => status === 'active');
  // Looked for among the states after the change, so an account that is just being added can be
  // the default at once, and one that is being blocked can't.
  const main = active.find(({ account }) => account.id === defaultAccId);
  if (active.length > 0 && !main)
    throw new Refusal('NO_DEFAULT', 'An active account has to be the default one.');
  const linked = after.filter(({ status }) => status !== 'free');
  // With A as the main account and B active, blocking A needs B as default: B becomes the main
  // account and A a suspended further one. Blocking both leaves no active one, so the first linked
  // account stands in, asleep. Removing both leaves nothing, and the registration ends.
  const first = main ?? linked[0];
  if (first) {
    const further: readonly FurtherAccount[] = linked
      .filter((one) => one !== first)
      .map(({ account, status }) => ({ account, isSuspended: status === 'suspended' }));
    // Without a main account nothing is active, so asleep is right for the first one, and the
    // others are suspended as well.
    mobile.link = { account: first.account, isAsleep: !main, further };
    // The link is a new object, so the address has to be given it too, or it would keep the former
    // accounts. An address that isn't confirmed yet stays without.
    if (email.link) email.link = mobile.link;
  } else {
    delete mobile.link;
    delete email.link;
  }
  return registrationOf(call);
}

const proof = 'authentication/ManageNPSS';

/**
 * Used both to send a code and to take it, so that the two agree on what the code is for.
 */
const addressOf = (email: Proxy) => ({ profileUpdatePart: 'npss', value: email.value });

/** An address is registered once its owner has shown that he reads what arrives there. */
function pendingEmail(call: Call, address: unknown): Proxy {
  // Asked before sending and again before taking a code. If the address has changed or been
  // registered in between, the old code is of no use.
  const email = proxyIn(call, 'email');
  if (!proxyIn(call, 'mobile').link || email.link || email.value !== address)
    throw new Refusal('NO_CODE', 'This code is no longer good. Please ask for a new one.');
  return email;
}

/** Customers get money by their mobile number or e-mail address, in the accounts that they have registered. */
export const npss: Answers = {
  markets: {
    AE: {
      lumora: {
        manageNPSSRule: { emailVerificationPage: { emailOtpInput: { maxLength: codeByMessage.length } } },
      },
    },
  },
  ways: [
    {
      group: 'Payments',
      label: 'Get money by NPSS',
      key: 'LUMORA_NPSS',
      shows: 'NPSS payments',
      markets: ['AE'],
    },
  ],
  services: {
    'manageNPSS/getNPSSDetails': registrationOf,
    'manageNPSS/getNPSSEligibility': (call) => {
      // Suspended accounts are left out: they are registered, and come back by UNBLOCK rather than
      // ADD.
      const free = accountsOf(call).filter(({ status }) => status === 'free');
      return paged(
        'accountProxyEligibility',
        free.map(({ account }) => ({ accId: account.id })),
        call.query,
      );
    },
    'manageNPSS/manageNPSSConfirm': protect(proof, change),
    'manageNPSS/manageNPSSDeleteConfirm': protect(proof, (call: ServiceCall) => {
      const [mobile, email] = [proxyIn(call, 'mobile'), proxyIn(call, 'email')];
      // Ends the registration whatever states the accounts are in, so no ids are needed.
      if (!mobile.link) throw new Refusal('WRONG_STATE', 'You are not registered any more.');
      delete mobile.link;
      delete email.link;
      return registrationOf(call);
    }),
    'manageNPSS/verifyEmailOtp': (call) => {
      const email = pendingEmail(call, call.body['regNumber']);
      // Has to come before the link is set, so that a refused code leaves the address
      // unregistered.
      takeCode(call, addressOf(email), String(call.body['verifyCode']));
      // The very object of the number, not a copy, so that both lead to the same accounts.
      email.link = proxyIn(call, 'mobile').link;
      return registrationOf(call);
    },
  },
  forms: {
    'manageNPSS/sendEmailOtp': {
      '': (call) => {
        const email = pendingEmail(call, call.fields['regNumber']);
        sendCodeTo(call, email.value, addressOf(email));
        return {};
      },
    },
  },
};
