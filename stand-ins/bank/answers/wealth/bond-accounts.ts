import * as v from 'valibot';
import { today } from '#base/days';
import type {
  BondAccountEligibility,
  BondAccountObstacle,
  OpenedBondAccount,
} from '#domains/wealth/shared/bond-records';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import type { Books } from '#stand-ins/bank/books/books';
import { oneOf, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { openFundAccount } from '#stand-ins/bank/books/fund-orders';
import type { Account, Relationship } from '#stand-ins/bank/books/records';
import { signTaxForm, taxForms } from '#stand-ins/bank/books/tax-forms';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';
import { remember } from '#stand-ins/bank/sessions';
import { heldIn, linkable } from '#stand-ins/bank/settlement';

interface Application {
  readonly relationship: Relationship;
  readonly currency: string;
  readonly linked: readonly Account[];
}

/** They wait for the tax form. */
const applications = remember((_: Books): Application[] => []);
const eligible = orders<Relationship>();

function obstaclesFor(
  { customer: { books, childhood } }: ServiceCall,
  relationship: Relationship,
): readonly BondAccountObstacle[] {
  const { riskProfile, knowledge } = relationship;
  const reasons: Readonly<Record<BondAccountObstacle, boolean>> = {
    AGE: childhood !== undefined,
    PROFILE: !riskProfile || riskProfile.expiresOn < today(),
    KNOWLEDGE: !knowledge.includes('bond'),
    PENDING: applications(books).some((one) => one.relationship === relationship),
  };
  return (Object.keys(reasons) as BondAccountObstacle[]).filter((one) => reasons[one]);
}

function checkEligibility(call: ServiceCall): BondAccountEligibility {
  const { books } = call.customer;
  const relationship = books.relationship(call.query.get('relationshipId'));
  const reasons = obstaclesFor(call, relationship);
  return {
    reasons,
    w8BenCheckResult: taxForms(books).isSigned ? 'VALID' : 'INVALID',
    ...(reasons.length === 0 && { controlFlowId: eligible.review(call, relationship) }),
  };
}

const open = (books: Books, application: Application) =>
  openFundAccount(books, { ...application, kind: 'MUTUAL_FUND', name: 'Investment Account' });

const chosen = v.pipe(v.array(v.object({ accountId: v.string() })), v.minLength(1));

const openAccount = (call: ServiceCall): OpenedBondAccount =>
  eligible.confirm(call, (relationship) => {
    const { books } = call.customer;
    const linked = v
      .parse(chosen, call.body['bondsSettlementAccount'])
      .map(({ accountId }) => oneOf(payingAccounts(call), accountId));
    const application = { relationship, currency: call.market.currency, linked };
    if (taxForms(books).isSigned)
      return { applicationStatus: 'BOOKED', bondsAccount: [heldIn(open(books, application))] };
    applications(books).push(application);
    return { applicationStatus: 'PENDING', bondsAccount: [] };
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
  markets: { SG: { functionsEligible: { ebonds: { showCCYAccountSelectionInAO: true } } } },
  services: {
    'ebonds/settlementAccount': (call) => ({ settlementAccountDetails: linkable(call) }),
    'ebonds/eBondsAOEligibility': checkEligibility,
    'ebonds/eBondsAccountOpening': protect('authentication/ebondsAccount', openAccount),
    'ebonds/signW8Ben': ({ customer: { books }, body }) => {
      v.parse(v.literal(true), body['isForeignOwner']);
      signTaxForm(books);
      const opened = applications(books).splice(0);
      return { bondsAccount: opened.map((application) => heldIn(open(books, application))) };
    },
  },
  documents: Object.fromEntries(
    Object.entries(papers).map(([title, lines]) => [
      `/bond-documents/${title.toLowerCase().replaceAll(' ', '-')}.pdf`,
      () => pdfOf(title, lines),
    ]),
  ),
};
