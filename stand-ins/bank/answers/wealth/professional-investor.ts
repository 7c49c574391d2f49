/*
 * Lets a customer see, gain and give up the standing of a professional investor. One update call
 * serves both ways: a true flag declares him with his documents, and anything else withdraws him.
 * The status sits in the record from professionalOf, which inquiry, declaration and withdrawal all
 * read first.
 */
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { claimFiles } from '#stand-ins/bank/arrived-files';
import { referenceFrom } from '#stand-ins/bank/books/books';
import {
  declareProfessional,
  mayBeProfessional,
  professionalOf,
} from '#stand-ins/bank/books/investor-status';
import { publicPage } from '#stand-ins/bank/http';
import { Refusal } from '#stand-ins/bank/refusal';

const mostFiles = 5;

/**
 * An ordinary investor gets no review status at all; any other status is passed on as it stands.
 */
function inquire({ customer, market }: ServiceCall): Answer<'irpknepi/piInquiry'> {
  const { status } = professionalOf(customer);
  return {
    customerAccreditedDetails: [
      {
        documentReviewStatusCode: status === 'ORDINARY' ? undefined : status,
        enableProfessionalInvestorFlowFlag: mayBeProfessional(customer, market),
      },
    ],
  };
}

function declare(call: ServiceCall): readonly string[] {
  const { customer, market } = call;
  const docIds = v.parse(v.pipe(v.array(v.string()), v.nonEmpty()), call.body['docIds']);
  const { status } = professionalOf(customer);
  // Comes before claimFiles, so a refused customer's files stay unclaimed. Who is PENDING or
  // APPROVED can't declare again.
  if (status === 'PENDING' || status === 'APPROVED' || !mayBeProfessional(customer, market))
    throw new Refusal('NOT_ELIGIBLE', 'At the moment you can’t become a professional investor.');
  declareProfessional(customer, claimFiles(call, docIds, mostFiles));
  // Gives one new reference for each document id, in the order sent.
  return docIds.map(() => referenceFrom('D', customer.books.newId()));
}

function withdraw({ customer }: ServiceCall): void {
  const professional = professionalOf(customer);
  // Just an APPROVED investor can withdraw; one who is still PENDING is refused too.
  if (professional.status !== 'APPROVED')
    throw new Refusal('NOT_PROFESSIONAL', 'You are an ordinary investor.');
  professional.status = 'ORDINARY';
}

function update(call: ServiceCall): Answer<'irpknepi/piStatusUpdate'> {
  // The comparison is strict: the text 'true' or a missing flag leads to a withdrawal, not to a
  // declaration.
  if (call.body['professionalInvestorFlag'] === true) return { documentReferenceIds: declare(call) };
  withdraw(call);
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
    'irpknepi/piStatusUpdate': update,
  },
};
