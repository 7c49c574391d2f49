import { readDay } from '#base/days';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { checkDaysAbroad, describeStay } from '#stand-ins/bank/books/abroad';
import { checkControl } from '#stand-ins/bank/books/families';
import type { DebitCard } from '#stand-ins/bank/books/records';
import { protect } from '#stand-ins/bank/proofs';
import { outOfOrder } from '#stand-ins/bank/steps';

const screen = 'debit_cardactivation/ktro_crda_actOrdeactCard';
const dayForm = 'DD/MM/YYYY';

function cardIn({ customer: { books }, fields }: FormCall): DebitCard {
  const card = books.debitCard(fields['cardNo']);
  if (fields['status'] !== 'A' || fields['cardType'] !== 'DEBIT') throw outOfOrder();
  return card;
}

const schedule = protect(screen, (call: FormCall) => {
  checkControl(call);
  const card = cardIn(call);
  const [first, last] = ['startDateSet', 'endDateSet'].map((name) => readDay(call.fields[name], dayForm));
  card.abroad = checkDaysAbroad(card, first, last);
  return describeStay(card);
});

/** When a debit card pays out cash abroad. */
export const overseasUse: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Cash abroad with a debit card',
      key: 'managecards',
      taps: ['Debit Card •••• 6604', 'Cash abroad'],
      shows: 'Cash abroad',
      markets: ['HK'],
    },
  ],
  markets: {
    HK: {
      texts: {
        postlogin: {
          Card_Activation: {
            CardActvnOverseas_Page800: {
              txt_CardActvnOverseas_content:
                'The maximum overseas ATM daily withdrawal limit is HKD 20,000 for Zorvbanking / Ostrima clients and HKD 40,000 for Velgrave / Velgrave Private Clients. You can adjust the limit through online / Quenlo App.',
            },
          },
        },
      },
    },
  },
  forms: { [screen]: { overseasRecap: schedule } },
};
