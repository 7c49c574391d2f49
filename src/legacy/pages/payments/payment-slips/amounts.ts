/** What is due on a card, for who would rather choose an amount than type one. */
import type { FlowReply } from '#base/flow';
import { showMoney } from '#legacy/runtime/fields/amounts';
import type { Step } from '#legacy/runtime/flow/form-flow';
import { showOptions } from '#legacy/runtime/pickers/options';
import { follow, inPlace } from '#legacy/runtime/steps/send';
import { road } from './road';
import { texts } from './texts';

interface Amounts extends FlowReply {
  readonly amounts?: readonly { readonly name: string; readonly label: string; readonly amount: string }[];
}

/** The card is named by the fields. */
export function chooseAmount(card: Pick<Step, 'fields' | 'secrets'>, take: (amount: string) => void) {
  const asking = road.state.flow.ask({ ...inPlace, ...card, event: 'getAmounts' });
  return follow(asking, ({ amounts = [] }: Amounts) =>
    showOptions({
      title: texts.whatIsDue,
      options: amounts.map(({ name, label, amount }) => ({
        value: name,
        label,
        amount: showMoney(amount),
      })),
      take({ value }) {
        const chosen = amounts.find(({ name }) => name === value);
        if (chosen) take(chosen.amount);
      },
    }),
  );
}
