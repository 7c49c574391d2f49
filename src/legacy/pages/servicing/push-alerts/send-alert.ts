import type { Refusal } from '#legacy/runtime/flow/form-flow';
import { type Alert, fieldsOf } from './alert';
import { displayalertDashboard } from './dashboard';
import { change, type Dashboard } from './flow';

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
export const callBackend = ({
  mode,
  alert,
  news,
  deleteType,
  done,
  show = displayalertDashboard,
  refuse,
}: Order): void =>
  change(
    {
      event: 'confirmationpage',
      fields: { ...fieldsOf(alert), psnMode: modes[mode], deleteType },
    },
    (reply: Dashboard) => {
      done?.();
      show(reply, news);
    },
    refuse,
  );
