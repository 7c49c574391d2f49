import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { type Books, referenceFrom } from '#stand-ins/bank/books/books';
import { oneOf, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { openFundAccount } from '#stand-ins/bank/books/fund-orders';
import type { Account, Relationship } from '#stand-ins/bank/books/records';
import { signTaxForm, taxForms } from '#stand-ins/bank/books/tax-forms';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

interface Application {
  readonly id: string;
  readonly relationship: Relationship;
  readonly currency: string;
  readonly linked: readonly Account[];
}

/** They wait for the tax form. */
const applications = remember((_: Books): Application[] => []);
const eligible = orders<Relationship>();

/** The app has words for all of them. */
function obstaclesFor({ customer: { books, childhood } }: ServiceCall, relationship: Relationship) {
  if (childhood) return [{ code: 'AGE', canUpdate: false }];
  const { riskProfile, knowledge } = relationship;
  const reasons = {
    PROFILE: !riskProfile || riskProfile.expiresOn < today(),
    KNOWLEDGE: !knowledge.includes('bond'),
    PENDING: applications(books).some((one) => one.relationship === relationship),
  };
  return Object.entries(reasons).flatMap(([code, isDue]) => (isDue ? [{ code, canUpdate: true }] : []));
}

function checkEligibility(call: ServiceCall): Answer<'ebonds/eBondsAOEligibility'> {
  const { books } = call.customer;
  const relationship = books.relationship(call.query.get('relationshipId'));
  const reasons = obstaclesFor(call, relationship);
  return {
    reasons,
    ...(taxForms(books).isSigned && { w8BenCheckResult: 'VALID' }),
    ...(reasons.length === 0 && { controlFlowId: eligible.review(call, relationship) }),
  };
}

const open = (books: Books, application: Application) =>
  openFundAccount(books, { ...application, kind: 'MUTUAL_FUND', name: 'Investment Account' });

const chosen = v.pipe(v.array(v.object({ encryptedAccountNumber: v.string() })), v.minLength(1));

const opened = (account: Account) => ({
  accountNumber: masked(account),
  encryptedAccountNumber: account.id,
});

const openAccount = (call: ServiceCall): Answer<'ebonds/eBondsAccountOpening'> =>
  eligible.confirm(call, (relationship) => {
    const { books } = call.customer;
    const linked = v
      .parse(chosen, call.body['settlementAccount'])
      .map((one) => oneOf(payingAccounts(call), one.encryptedAccountNumber));
    const id = referenceFrom('A', books.newId());
    const application = { id, relationship, currency: call.market.currency, linked };
    if (taxForms(books).isSigned)
      return { applicationStatus: 'BOOKED', bondsAccount: [opened(open(books, application))] };
    applications(books).push(application);
    return { applicationStatus: 'PENDING', applicationId: id };
  });

/** What a customer should read before he opens an account for bonds. */
const papers = {
  'Terms for investment accounts': [
    'An investment account holds the bonds, funds and shares that you buy through us.',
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
      const settlementAccountDetails = payingAccounts(call).map(({ id, kind, currency }) => ({
        productCode: kind === 'savings' ? 'HYSA' : 'CURRENT',
        encryptedAccountNumber: id,
        currencyCode: currency,
      }));
      if (settlementAccountDetails.length === 0) throw new Refusal('204', 'No account can pay.');
      return { settlementAccountDetails };
    },
    'ebonds/fetchPendingApplication': ({ customer: { books } }) => ({
      applicationDetails: applications(books).map(({ id: applicationId }) => ({ applicationId })),
    }),
    'ebonds/eBondsAOEligibility': checkEligibility,
    'ebonds/eBondsAccountOpening': protect('authentication/ebondsAccount', openAccount),
    'ebonds/signW8Ben': ({ customer: { books }, body }) => {
      v.parse(v.literal(true), body.isForeignOwner);
      signTaxForm(books);
      const waiting = applications(books).splice(0);
      return { bondsAccount: waiting.map((application) => opened(open(books, application))) };
    },
  },
  documents: Object.fromEntries(
    Object.entries(papers).map(([title, lines]) => [
      `/bond-documents/${title.toLowerCase().replaceAll(' ', '-')}.pdf`,
      () => pdfOf(title, lines),
    ]),
  ),
};
