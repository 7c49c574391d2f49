/** What is due on a card, for who would rather choose an amount than type one. */
import { type Decimal, readDecimal } from '#base/money';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showOptions } from '#legacy/runtime/pickers/options';
import { follow } from '#legacy/runtime/steps/send';
import { type Held, road, screen } from './road';
import { texts } from './texts';

/**
 * Asks the bank what is due on the card in `fields` and offers it as options. Either `take` gets
 * the chosen amount, or `lackAmounts` runs because the list is empty or absent.
 */
export function chooseAmount(
  { fields, secrets }: Held,
  isPreSignOnPaySlip: boolean,
  take: (amount: Decimal) => void,
  /** The bank lists none. */
  lackAmounts: () => void,
): Promise<void> {
  const step = bankStep(screen, 'getAmounts', { isPreSignOnPaySlip, ...fields });
  return follow(road.state.flow.ask({ ...step, secrets, viewmode: 'popup' }), ({ amounts = [] }) => {
    if (amounts.length === 0) return lackAmounts();
    // The place in the list is the value of an option, so two entries of the same amount stay
    // apart.
    showOptions({
      title: texts.whatIsDue,
      options: amounts.map(({ name: label = '', amount }, place) => ({
        value: String(place),
        label,
        amount: showMoney(amount),
        due: readDecimal(amount),
      })),
      // An entry whose amount couldn't be read has no `due`, and choosing it does nothing.
      take: ({ due }) => due && take(due),
    });
  });
}
