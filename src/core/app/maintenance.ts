import { filter, map, type Observable } from 'rxjs';
import type { Notification } from '#core/step-up/notification-service';
import { maintenanceCodes } from '#core/step-up/notifications';

/** Whether the bank is or will be closed for maintenance, with the words for it; they may hold markup. */
export interface MaintenanceMode {
  readonly ongoingEnabled: boolean;
  readonly ongoingMessage: string;
  readonly scheduledEnabled: boolean;
  readonly scheduledMessageHdr: string;
  readonly scheduledMessageTxt: string;
}

export function maintenanceMode(
  document: Readonly<Record<string, unknown>>,
  locale: string,
): MaintenanceMode {
  const text = (name: string) => {
    const value = document[`${name}_${locale}`];
    return typeof value === 'string' ? value : '';
  };
  return {
    ongoingEnabled: document['maintenance'] === true,
    ongoingMessage: text('downtimeMessage'),
    scheduledEnabled: document['scheduledMaintenance'] === true,
    scheduledMessageHdr: text('Hdr_Maintainance_Schd_Desc1'),
    scheduledMessageTxt: text('Txt_Maintainance_Schd_Desc2'),
  };
}

const codes: readonly number[] = Object.values(maintenanceCodes);

/** What the app is told of it when the customer comes back. */
export const maintenanceNews = (notifications: Observable<Notification>): Observable<MaintenanceMode> =>
  notifications.pipe(
    filter(({ code }) => codes.includes(code)),
    map(({ extras }) => extras as MaintenanceMode),
  );
