/** Whether customers can pay bills by card: each market has turned it on under a name of its own. */
import type { FunctionsEligible } from '#core/stores/global-config';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    enableTollway?: boolean;
    enableTollway_AU?: boolean;
    enableTollway_M4_2019?: boolean;
    enableTollway_PH?: boolean;
    enableTollway_TH?: boolean;
    enableTollway_M5_2019?: boolean;
  }
}

const switches = [
  'enableTollway',
  'enableTollway_AU',
  'enableTollway_M4_2019',
  'enableTollway_PH',
  'enableTollway_TH',
  'enableTollway_M5_2019',
] as const;

export const paysBillsByCard = (features: FunctionsEligible): boolean =>
  switches.some((name) => features[name] === true);
