/** What the market lets customers do with payments by card that they have set up. */
import type { AppStore } from '#core/stores/app-store';
import type { FunctionsEligible } from '#core/stores/global-config';
import { TOLLWAY_CONST } from '../tollway-const';
import type { Enrolment } from '../enrolments';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** The list tells what is still to come from what is over, by the market or the month in which it began. */
    enableTollwayShowStatus?: boolean;
    enableTollwayShowStatus_M4_2020?: boolean;
    enableTollwayShowStatus_M5_2020?: boolean;
    enableTollwayShowStatus_M6_2020?: boolean;
    enableTollwayShowStatus_HK?: boolean;
    /** What has ended can be set up again. */
    enableTollwayReinitFlow_M10_2020?: boolean;
    enableTollwayReinitFlow_M1_2021?: boolean;
  }
}

const isAnyOn =
  (...names: readonly (keyof FunctionsEligible)[]) =>
  (store: AppStore): boolean => {
    const { functionsEligible } = store.getGlobalConfig();
    return names.some((name) => functionsEligible[name] === true);
  };

export const knowsStatus = isAnyOn(
  'enableTollwayShowStatus',
  'enableTollwayShowStatus_M4_2020',
  'enableTollwayShowStatus_M5_2020',
  'enableTollwayShowStatus_M6_2020',
  'enableTollwayShowStatus_HK',
);

const setsUpAgain = isAnyOn('enableTollwayReinitFlow_M10_2020', 'enableTollwayReinitFlow_M1_2021');

/** What a merchant of the network wants to know may be different by now: he is paid anew. */
export const canSetUpAgain = (
  store: AppStore,
  { paymentTransferType }: Pick<Enrolment, 'paymentTransferType'>,
): boolean => paymentTransferType !== TOLLWAY_CONST.AXS_KEY && setsUpAgain(store);
