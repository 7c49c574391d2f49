/*
 * Shows a customer's PayNow numbers and lets each be linked to an account, moved to another one or
 * unlinked. The list only reads, while the three changes sit behind one shared proof. All of them
 * turn on the link property of a proxy: told reads it to describe a number, and the changes find
 * the proxy by the proxyId in the call and then set, replace or delete its link.
 */
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { oneOf } from '#stand-ins/bank/books/books';
import {
  linkOf,
  proxiesOf,
  type Proxy,
  proxyAccountsOf,
  proxyOf,
  shownValue,
} from '#stand-ins/bank/books/proxies';
import type { Account } from '#stand-ins/bank/books/records';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * One leading character and 1 to 34 more make 2 to 35 in total: "Al" passes, while "A" and " Al"
 * do not. The same pattern goes out in payNowRule and is tested by isNickname, so a change here
 * reaches both.
 */
const nickNameFieldConfig = { regex: '^[A-Za-zÀ-ÿ\\d][A-Za-zÀ-ÿ\\d ]{1,34}$', isMandate: true };

const isNickname = (given: unknown): given is string =>
  typeof given === 'string' && new RegExp(nickNameFieldConfig.regex).test(given);

const payNowRule = {
  registerPageConfig: { nickNameFieldConfig },
  errorPageConfig: { errorCodes: [{ errorCode: 'ALREADY_LINKED', errorMsg: 'LINKED_HERE' }] },
};

/**
 * A number without a link has to return early, because the test for a bank needs an object. One
 * linked elsewhere is told with the bank's name alone, one linked here with its account id and
 * nickname.
 */
function told({ link, ...one }: Proxy) {
  const proxyType = one.kind === 'mobile' ? ('MOBILE' as const) : ('NRIC' as const);
  const proxy = { proxyId: one.id, proxyType, displayProxyValue: shownValue(one) };
  if (!link) return proxy;
  if ('bank' in link) return { ...proxy, otherBank: link.bank.name };
  return { ...proxy, accountId: link.account.id, nickname: link.nickname };
}

const accountIn = (call: ServiceCall): Account => oneOf(proxyAccountsOf(call), call.body['accountId']);

/** The number that the call is about, with its link to an account here. */
function linkedIn(call: ServiceCall) {
  const proxy = proxyOf(call, call.body['proxyId']);
  const link = linkOf(proxy);
  if (!link) throw new Refusal('NOT_LINKED', 'This number is not linked any more.');
  return { proxy, link };
}

const proof = 'authentication/ManagePayNow';

/** Customers get money by their mobile or identity number. */
export const payNow: Answers = {
  countries: { SG: { featureRules: { isPayNowEnabled: true }, lumora: { payNowRule } } },
  ways: [
    {
      group: 'Payments',
      label: 'Get money by PayNow',
      key: 'LUMORA_PAYNOW',
      shows: 'PayNow',
      countries: ['SG'],
    },
  ],
  services: {
    'payments/managePayNowProxyList': (call): Answer<'payments/managePayNowProxyList'> => ({
      accountProxyDetails: proxiesOf(call).map(told),
      sourceAccounts: proxyAccountsOf(call).map(({ id }) => ({ accountId: id })),
    }),
    'payID/payNowRegistration': protect(proof, (call: ServiceCall) => {
      const proxy = proxyOf(call, call.body['proxyId']);
      const { nickname } = call.body;
      // A proxy holds one link at most, so an existing one is refused before the assignment below
      // could overwrite it.
      if (proxy.link)
        throw 'bank' in proxy.link
          ? new Refusal(
              'LINKED_ELSEWHERE',
              'This number is linked at another bank. Please unlink it there first.',
            )
          : new Refusal('ALREADY_LINKED', 'This number is linked already.');
      // PayNow itself wants none: that is the market's rule.
      if (nickname !== undefined && !isNickname(nickname))
        throw new Refusal('BAD_NICKNAME', 'PayNow does not take this nickname.');
      proxy.link = { account: accountIn(call), nickname };
      return {};
    }),
    'payID/payNowUpdate': protect(proof, (call: ServiceCall) => {
      const { proxy, link } = linkedIn(call);
      const account = accountIn(call);
      // Accounts are compared as objects, not by id.
      if (account === link.account)
        throw new Refusal('SAME_ACCOUNT', 'This number is linked to this account already.');
      // Spreading the old link first carries the nickname over to the new account.
      proxy.link = { ...link, account };
      return {};
    }),
    'payID/payNowDeRegistration': protect(proof, (call: ServiceCall) => {
      // With the property gone, told lists the bare number and registration accepts it again.
      delete linkedIn(call).proxy.link;
      return {};
    }),
  },
};
