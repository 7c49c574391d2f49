import { bankStep, type Refusal } from '#legacy/runtime/flow/form-flow';
import { type Alert, fieldsOf } from './alert';
import { displayalertDashboard } from './dashboard';
import { changing, type Dashboard, heed, renewed, road } from './flow';

/** As the bank calls them. */
const modes = { add: '1', save: '4', delete: '5' } as const;

interface Order {
  readonly mode: keyof typeof modes;
  readonly alert: Alert;
  /** For the customer, once it is done. */
  readonly news: string;
  /** "swipeDelete": from the list of alerts. */
  readonly deleteType?: string;
  readonly done?: () => void;
  /** Shows what has become of all. */
  readonly show?: (reply: Dashboard, news: string) => void;
  readonly refuse?: (why: Refusal) => void;
}

/** Sends an alert as it stands. */
export function callBackend(order: Order): void {
  const { mode, alert, news, deleteType, done, show = displayalertDashboard, refuse } = order;
  const fields = { ...fieldsOf(alert), psnMode: modes[mode], deleteType };
  const step = bankStep('pushalert/ktro_psn_setUpAlert', 'confirmationpage', fields);
  void heed(
    road.state.flow.submit({ ...step, ...changing }),
    (reply) => {
      done?.();
      renewed(reply, (now) => show(now, news));
    },
    refuse,
  );
}
