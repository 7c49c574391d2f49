import * as v from 'valibot';
import type { Decimal } from '#base/money';
import type { InvestorStatus } from '#domains/wealth/professional-investor/professional-investors';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { claimFiles } from '#stand-ins/bank/arrived-files';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { referenceFrom } from '#stand-ins/bank/books/books';
import {
  declareProfessional,
  mayBeProfessional,
  professionalOf,
  requiredAssets,
} from '#stand-ins/bank/books/investor-status';
import { publicPage } from '#stand-ins/bank/http';
import { Refusal } from '#stand-ins/bank/refusal';

const mostFiles = 5;

function inquire({ customer, market }: ServiceCall): InvestorStatus {
  const { status, referenceId } = professionalOf(customer);
  return {
    customerAccreditedDetails: [
      {
        documentReviewStatusCode: status === 'ORDINARY' ? undefined : status,
        referenceId,
        enableProfessionalInvestorFlowFlag: mayBeProfessional(customer, market),
      },
    ],
    requiredAmount: decimalText(requiredAssets(market), market.currency) as Decimal,
    currencyCode: market.currency,
  };
}

const declaration = v.object({
  docIds: v.pipe(v.array(v.string()), v.nonEmpty()),
  acknowledgedFlag: v.literal(true),
});

function declare(call: ServiceCall): object {
  const { customer, market } = call;
  const { docIds } = v.parse(declaration, call.body);
  const { status } = professionalOf(customer);
  if (status === 'PENDING' || status === 'APPROVED' || !mayBeProfessional(customer, market))
    throw new Refusal('NOT_ELIGIBLE', 'At the moment you can’t become a professional investor.');
  const sizes = claimFiles(call, docIds, mostFiles);
  const referenceId = referenceFrom('D', customer.books.newId());
  declareProfessional(customer, referenceId, sizes);
  return { referenceId };
}

function withdraw({ customer }: ServiceCall): object {
  const professional = professionalOf(customer);
  if (professional.status !== 'APPROVED')
    throw new Refusal('NOT_PROFESSIONAL', 'You are an ordinary investor.');
  professional.status = 'ORDINARY';
  return {};
}

/** Customers become professional investors, and ordinary ones again. */
export const professionalInvestor: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Professional investor',
      key: 'LUMORA_PROFESSIONALINVESTOR',
      shows: 'Professional investor',
      customer: 'demo-wealth',
    },
  ],
  documents: {
    '/public/professional-investor-terms': publicPage(
      'Professional investors',
      'Professional investors judge for themselves whether a product suits them.',
    ),
  },
  services: {
    'irpknepi/piInquiry': inquire,
    'irpknepi/piDeclaration': declare,
    'irpknepi/piWithdrawal': withdraw,
  },
};
