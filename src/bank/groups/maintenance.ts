import { flag, text } from '../fields';
import type { ServiceRows } from '../rows';

export const maintenance = {
  /** Whether the bank is closed, or will be. A text stands under its name with the locale: "downtimeMessage_en". */
  'maintenance/maintenancePopup': {
    /** Now, in milliseconds: no answer of a cache will do. */
    uri: ['currentTime'],
    document: {
      maintenance: flag,
      'downtimeMessage_*': text,
      scheduledMaintenance: flag,
      /** Spelt so. */
      'Hdr_Maintainance_Schd_Desc1_*': text,
      'Txt_Maintainance_Schd_Desc2_*': text,
    },
  },
} as const satisfies ServiceRows;
