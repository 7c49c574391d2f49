/*
 * Opens investment accounts for bonds in two steps: the eligibility check keeps the relationship
 * and hands out a control flow id, and the opening confirms it with the chosen settlement
 * accounts. If the tax form is signed, the account is opened at once; if not, the wish is put on a
 * waiting list with a pending application. Signing the form later opens all that waits. The
 * waiting list also feeds the pending applications shown and bars a second application for the
 * same relationship.
 */
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { type Application, beginApplication } from '#stand-ins/bank/books/applications';
import { type Books, oneOf } from '#stand-ins/bank/books/books';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { openFundAccount } from '#stand-ins/bank/books/fund-orders';
import type { Account, Relationship } from '#stand-ins/bank/books/records';
import { signTaxForm, taxForms } from '#stand-ins/bank/books/tax-forms';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * All that is needed to open the account later without asking the customer again.
 */
interface Wish {
  readonly relationship: Relationship;
  readonly currency: string;
  readonly linked: readonly Account[];
}

/** They wait for the tax form. */
const waiting = remember((_: Books): (Wish & { readonly application: Application })[] => []);
const product = { kind: 'bonds', productName: 'Investment Account', productCode: 'BONDS' } as const;
/**
 * Carries the relationship from the check to the opening, so the opening uses the one that was
 * checked and reads none from its own body.
 */
const eligible = orders<Relationship>();

/** The app has words for all of them. */
function obstaclesFor({ customer: { books, childhood } }: ServiceCall, relationship: Relationship) {
  // For a child this is the only obstacle named, and one he can't remove; the others are not even
  // looked at.
  if (childhood) return [{ code: 'AGE', canUpdate: false }];
  const { riskProfile, knowledge } = relationship;
  // The keys are the codes sent to the app. A risk profile that expires today is still good. An
  // expired profile and no knowledge of bonds give two reasons, PROFILE and KNOWLEDGE. PENDING
  // goes away once the tax form is signed, as that empties the list.
  const reasons = {
    PROFILE: !riskProfile || riskProfile.expiresOn < today(),
    KNOWLEDGE: !knowledge.includes('bond'),
    PENDING: waiting(books).some((one) => one.relationship === relationship),
  };
  return Object.entries(reasons).flatMap(([code, isDue]) => (isDue ? [{ code, canUpdate: true }] : []));
}

function checkEligibility(call: ServiceCall): Answer<'ebonds/eBondsAOEligibility'> {
  const { books } = call.customer;
  const relationship = books.relationship(call.query.get('relationshipId'));
  const reasons = obstaclesFor(call, relationship);
  // The review happens only when there are no reasons, so a customer with an obstacle gets no
  // control flow id to go on with. An unsigned tax form is no obstacle: it merely leaves out
  // w8BenCheckResult.
  return {
    reasons,
    ...(taxForms(books).isSigned && { w8BenCheckResult: 'VALID' }),
    ...(reasons.length === 0 && { controlFlowId: eligible.review(call, relationship) }),
  };
}

/**
 * Serves both the immediate and the delayed opening. The kind and name stand after the spread, so
 * they are the same for every wish.
 */
const open = (books: Books, wish: Wish) =>
  openFundAccount(books, { ...wish, kind: 'MUTUAL_FUND', name: product.productName });

const chosen = v.pipe(v.array(v.object({ encryptedAccountNumber: v.string() })), v.minLength(1));

const opened = (account: Account) => ({
  accountNumber: masked(account),
  encryptedAccountNumber: account.id,
});

const openAccount = (call: ServiceCall): Answer<'ebonds/eBondsAccountOpening'> =>
  eligible.confirm(call, (relationship) => {
    const { customer, market } = call;
    const { books } = customer;
    // The app sends ids only; each is looked up among the accounts that can pay. At least one is
    // needed, since chosen refuses an empty list.
    const linked = v
      .parse(chosen, call.body['settlementAccount'])
      .map((one) => oneOf(payingAccounts(call), one.encryptedAccountNumber));
    const wish = { relationship, currency: market.currency, linked };
    if (taxForms(books).isSigned)
      return { applicationStatus: 'BOOKED', bondsAccount: [opened(open(books, wish))] };
    const application = beginApplication(customer, product);
    // The list keeps the very object that beginApplication returned, so that signing the form can
    // later update it in place.
    waiting(books).push({ ...wish, application });
    return { applicationStatus: 'PENDING', applicationId: application.id };
  });

/** What a customer should read before he opens an account for bonds. */
const papers = {
  'Terms for investment accounts': [
    'An investment account holds the bonds and funds that you buy through us.',
    'It costs nothing to open. You can close it once you have sold all that it holds.',
  ],
  'Risks of bonds': [
    'A bond is paid back only as long as its issuer can pay.',
    'Before it is due, its price can fall, above all when interest rates rise.',
  ],
};

/** Customers open accounts that hold bonds. */
export const bondAccounts: Answers = {
  markets: {
    HK: { functionsEligible: { ebonds: { showSettlementAccInfoInAO: true } } },
    SG: { functionsEligible: { ebonds: { showCCYAccountSelectionInAO: true } } },
  },
  services: {
    'ebonds/fetchSettlementAccount': (call) => {
      // Every kind of account other than savings is sent as CURRENT.
      const settlementAccountDetails = payingAccounts(call).map(({ id, kind, currency }) => ({
        productCode: kind === 'savings' ? 'HYSA' : 'CURRENT',
        encryptedAccountNumber: id,
        currencyCode: currency,
      }));
      // Having no account that can pay is answered with a refusal and not with an empty list.
      if (settlementAccountDetails.length === 0) throw new Refusal('204', 'No account can pay.');
      return { settlementAccountDetails };
    },
    'ebonds/fetchPendingApplication': ({ customer: { books } }) => ({
      applicationDetails: waiting(books).map(({ application: { id: applicationId } }) => ({ applicationId })),
    }),
    'ebonds/eBondsAOEligibility': checkEligibility,
    'ebonds/eBondsAccountOpening': protect('authentication/ebondsAccount', openAccount),
    'ebonds/signW8Ben': ({ customer: { books }, body }) => {
      // Anything but true fails here, before the form is signed or an account opened.
      v.parse(v.literal(true), body.isForeignOwner);
      signTaxForm(books);
      // splice(0) empties the remembered list in place and returns what was in it. Without that,
      // signing again would open the same accounts a second time, and PENDING would remain. With
      // nothing waiting, the answer is an empty list.
      const accounts = waiting(books)
        .splice(0)
        .map(({ application, ...wish }) => {
          // The rest pattern has taken the application out, so only the wish itself goes into the
          // new account.
          const account = open(books, wish);
          // Changes the application itself and not a copy, so whoever else holds that object sees
          // it as booked, with its account.
          Object.assign(application, { status: 'BOOKED', account });
          return account;
        });
      return { bondsAccount: accounts.map(opened) };
    },
  },
  documents: Object.fromEntries(
    Object.entries(papers).map(([title, lines]) => [
      `/bond-documents/${title.toLowerCase().replaceAll(' ', '-')}.pdf`,
      () => pdfOf(title, lines),
    ]),
  ),
};
