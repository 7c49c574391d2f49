import { text, word } from '../fields';
import { digipassSteps } from '../records/digipass-activation';
import type { FormRows } from '../rows';

/** The DIGIPASS of the legacy pages. */
export const callDigiPass = {
  /** Makes a DIGIPASS for this phone, sets its clock, and ends it. */
  'callDigiPass/ktro_digipassConfirm': {
    /** Opens the flow for one of them. */
    '': {},
    ...digipassSteps,
    /** The bank's time, in milliseconds, for the token's clock. */
    resync: { reply: { serverTime: text } },
    /** The end of the token. */
    deregister: {},
  },
  /** What the market's customers are told of its errors, by error code. */
  'digiPass/getDigiPassErrorMsg': {
    '': { fields: { screenName: word('ktro_common_noForm') }, reply: { '*': text } },
  },
} as const satisfies FormRows;
