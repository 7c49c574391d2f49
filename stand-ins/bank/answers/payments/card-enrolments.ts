/*
 * Answers two calls about payments from a customer's cards, one that lists them and one that
 * cancels them. The list reads a status from the query, filters and sorts the customer's
 * enrolments, turns each into the answer's fields with told and hands the result to paged. The
 * cancellation sits behind protect and finds its enrolment by the reference in the body. No state
 * is kept here, both calls work on the enrolments book.
 */
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import {
  cancel,
  easyPaymentPlanOf,
  type Enrolment,
  enrolmentsOf,
  enrolmentWith,
  feeOf,
  nextPaymentOf,
  statusOf,
} from '#stand-ins/bank/books/enrolments';
import { paged } from '#stand-ins/bank/paged';
import { protect } from '#stand-ins/bank/proofs';

/**
 * The empty string is allowed, so that a blank inquiryType passes. Other texts make the parse
 * throw.
 */
const inquiry = v.picklist(['', 'A', 'O', 'C']);

/** What is to come, the next payment first; else the latest first. Who doesn't say which gets what can be cancelled. */
function list({ customer, query }: ServiceCall): Answer<'payments/creditCardPaymentEnrollmentList'> {
  // A missing inquiryType becomes '' through ??, and || then turns '' into 'A'. So missing and
  // blank both list status A.
  const status = v.parse(inquiry, query.get('inquiryType') ?? '') || 'A';
  // Where no payment is to come, the first day stands in, so that the sort always has a text to
  // compare.
  const dayOf = (one: Enrolment) => nextPaymentOf(one) ?? one.days[0];
  // The filter makes a new array, so sorting in place leaves the array from enrolmentsOf as it
  // was. Days are compared as text; the factor 1 keeps the earlier day first for A, and -1 turns
  // the order round for O and C.
  const found = enrolmentsOf(customer)
    .filter((one) => statusOf(one) === status)
    .sort((one, other) => dayOf(one).localeCompare(dayOf(other)) * (status === 'A' ? 1 : -1));
  return paged('enrollments', found.map(told), query);
}

/**
 * The kind of payee and the type of schedule each choose one of two groups of fields. Of a payee's
 * account number only the last four characters go out.
 */
function told(enrolment: Enrolment) {
  const { id, card, to, amount, scheduleType, days, feeOption, remark, instalments, isCancelled } = enrolment;
  const money = (one: typeof amount) => decimalText(one, card.currency);
  // Three days give a standing instruction with the first as start, the third as end and a
  // duration of 3, which counts payments, not months. A cancelled one gets no next date.
  return {
    enrollmentReferenceNumber: id,
    ...(to.kind === 'account'
      ? {
          paymentTransferType: to.purpose,
          payeeAccountDetails: {
            payeeName: to.name,
            payeeBankName: to.bank.name,
            displayPayeeAccountNumber: to.number.slice(-4),
            BeneficiaryBankIdentificationCode: to.bank.code,
          },
        }
      : {
          paymentTransferType: to.kind,
          merchantId: to.id,
          merchantName: to.name,
          merchantDetails: to.details,
        }),
    paymentScheduleType: scheduleType,
    ...(scheduleType === 'FUTURE_DATE'
      ? { futureDatedTransaction: { scheduleDate: days[0] } }
      : {
          standingInstruction: {
            nextPaymentDate: isCancelled ? undefined : nextPaymentOf(enrolment),
            standingInstructionStartDate: days[0],
            standingInstructionEndDate: days.at(-1) ?? days[0],
            standingInstructionDuration: days.length,
          },
        }),
    paymentScheduleDates: days.map((paymentScheduleDate) => ({ paymentScheduleDate })),
    transactionAmount: money(amount),
    transactionFee: money(feeOf(enrolment)),
    transactionFeeOption: feeOption,
    creditCard: { cardId: card.id },
    easyPaymentPlan: instalments && easyPaymentPlanOf(instalments),
    paymentDescription: remark,
  };
}

/** Customers see what they have paid from their cards, and cancel what is still to come. */
export const cardEnrolments: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Payments by card',
      key: 'TOLLWAY_BAU',
      shows: 'Paid by card',
      markets: ['HK', 'SG', 'PH'],
    },
  ],
  markets: {
    HK: { functionsEligible: { enableTollwayShowStatus_HK: true, enableTollwayReinitFlow_M1_2021: true } },
    SG: { functionsEligible: { enableTollwayShowStatus: true, enableTollwayReinitFlow_M10_2020: true } },
  },
  services: {
    'payments/creditCardPaymentEnrollmentList': list,
    'payments/creditCardPaymentEnrollmentCancellation': protect(
      'authentication/TollwayManage600',
      ({ customer, body }) => {
        // The lookup comes first, so if it throws, nothing is cancelled.
        cancel(enrolmentWith(customer, body['enrollmentReferenceNumber']));
        return {};
      },
    ),
  },
};
