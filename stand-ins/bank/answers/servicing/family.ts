/*
 * Shows parents their children with card and control setting, lets them switch that control, and
 * lets a grown-up child end the arrangement. All of this turns on the childhood record of the
 * child: the list reads its flag, the toggle writes it, and the upgrade deletes it. The toggle
 * finds the child through the same lookup as the list, so parents can change only children they
 * can also see there.
 */
import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';
import { notYours } from '#stand-ins/bank/books/books';
import { childrenOf, isGrownUp } from '#stand-ins/bank/books/families';
import { publicPage } from '#stand-ins/bank/http';
import { pdfOf } from '#stand-ins/bank/pdf';
import { debitCodes, masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/** Parents look after the accounts and cards of their children, who take them over when they are 18. */
export const family: Answers = {
  rules: { featureRules: { isMyFamilyEnabled: true, isMinorParentalControlEnabled: true } },
  ways: [
    {
      group: 'Services',
      label: 'My family',
      key: 'LUMORA_MY_FAMILY',
      shows: 'My family',
      customer: 'demo-parent',
      markets: ['HK', 'SG'],
    },
    {
      group: 'Services',
      label: 'Parental control',
      key: 'LUMORA_PARENTALCONTROL',
      shows: 'Parental control',
      customer: 'demo-grown-up',
      markets: ['HK', 'SG'],
    },
  ],
  documents: {
    '/public/account-at-18.pdf': () =>
      pdfOf('Your account from 18 on', [
        'The account and the debit card are yours alone from the day on which you upgrade.',
        'Your parent no longer sees them, and no longer settles what the card can do.',
        'The number of the account, its balance and the limits of the card stay as they are.',
      ]),
    '/public/from-18-on': publicPage(
      'What else you can do from 18 on',
      'Invest, borrow, and have a credit card.',
    ),
    '/public/family-forms': publicPage(
      "Forms for your child's account",
      'We have these at every branch: bring your child and your passports.',
    ),
  },
  services: {
    'myFamily/childList': (call) => ({
      childDetails: childrenOf(call.customer, call).map(({ name, number, childhood, books }) => {
        // Only the first debit card is shown. A child without one is still listed, but with no
        // card fields at all, since spreading undefined adds nothing.
        const [card] = books.debitCards;
        return {
          childFullName: name,
          childCustomerId: number,
          parentChildToggleFlag: childhood?.isUnderControl,
          ...(card && {
            childDebitCardId: card.id,
            childDisplayDebitCardNumber: masked(card),
            cardFace: 'DEBIT',
            zorvCardStatusCode: debitCodes[card.status],
          }),
        };
      }),
    }),
    'myFamily/parentalToggleUpd': (call) => {
      const { childCustomerId, parentChildToggleFlag } = call.body;
      // The search covers this parent's children only, so the number of somebody else's child gets
      // the same refusal as a number that does not exist.
      const child = childrenOf(call.customer, call).find(({ number }) => number === childCustomerId);
      if (!child?.childhood) throw notYours();
      // Parsing throws on anything but a real boolean, so the text "true" is refused and the flag
      // keeps its old value.
      child.childhood.isUnderControl = v.parse(v.boolean(), parentChildToggleFlag);
      return {};
    },
    'myFamily/upgrade': protect('authentication/parentalControlUpgrade', ({ customer }) => {
      // The record must still be there and the customer must be old enough. A second upgrade is
      // refused here, because the first one deleted the record.
      if (!customer.childhood || !isGrownUp(customer))
        throw new Refusal('NO_UPGRADE', 'There is nothing left to upgrade: the account is yours alone.');
      delete customer.childhood;
      return {};
    }),
  },
};
