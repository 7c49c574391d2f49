import { filter, map, type Observable } from 'rxjs';
import type { Reply } from '#bank/calls';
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

export const maintenanceMode = (
  document: Reply<'maintenance/maintenancePopup'>,
  locale: string,
): MaintenanceMode => ({
  ongoingEnabled: document.maintenance === true,
  ongoingMessage: document[`downtimeMessage_${locale}`] ?? '',
  scheduledEnabled: document.scheduledMaintenance === true,
  scheduledMessageHdr: document[`Hdr_Maintainance_Schd_Desc1_${locale}`] ?? '',
  scheduledMessageTxt: document[`Txt_Maintainance_Schd_Desc2_${locale}`] ?? '',
});

const codes: readonly number[] = Object.values(maintenanceCodes);

/** What the app is told of it when the customer comes back. */
export const maintenanceNews = (notifications: Observable<Notification>): Observable<MaintenanceMode> =>
  notifications.pipe(
    filter(({ code }) => codes.includes(code)),
    map(({ extras }) => extras as MaintenanceMode),
  );
