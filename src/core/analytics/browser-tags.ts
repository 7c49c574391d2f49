import { legacyRecord } from '#base/legacy-record';
import { sendTag } from '#base/tags';
import { type Fields, parameters } from '#core/calls/request';

declare module '#base/legacy-record' {
  interface LegacyRecordFacade {
    /** "true": the market wants to know what customers see and do. */
    getSitecatalystEnableFlag?(): string | undefined;
    /** Empty: the page's own server. */
    getSiteCatalystTrackingServer?(): string;
    getSiteCatalystAccount?(): string;
  }
}

/** Sends a tag from a browser to where the legacy pages send theirs, which only their record knows. */
export function sendFromBrowser(kind: 'page' | 'action', name: string, values: Fields): void {
  const record = legacyRecord();
  if (record?.getSitecatalystEnableFlag?.() !== 'true') return;
  const server = record.getSiteCatalystTrackingServer?.();
  sendTag({ server, account: record.getSiteCatalystAccount?.() }, kind, name, parameters(values));
}
