/** The ways in which an order can name its price. */
import type { StepReply } from '#bank/calls';
import { KT } from '#legacy/record/record';
import type { Days } from '#legacy/runtime/pickers/calendar';
import { texts } from './texts';

type Told = StepReply<'ebrkTradeRefresh/ktro_ebrk_tradesetuplandingrefresh', 'getTrade'>;

export type Action = 'BUY' | 'SELL';

/** As the customer chooses from them: those with a name of their own stand under that of their kind. */
export interface OrderChoice {
  readonly name: string;
  readonly category: string;
  /** By both the bank knows it. */
  readonly typeId: string;
  readonly subType: string;
  /** It is carried out at whatever the share costs then. */
  readonly isAtMarketPrice: boolean;
  /** Has a price that sets it off, beside the one that it asks for. */
  readonly isStopLoss: boolean;
  readonly actions: readonly string[];
  /** The days until which it can wait, if it can. */
  readonly goodTill?: Days;
}

const both: readonly string[] = ['BUY', 'SELL'] satisfies readonly Action[];

/** Where the bank doesn't say, or says it in words of its own, the customer can buy and sell so. */
const actionsIn = (told: readonly string[] = both) =>
  told.some((action) => both.includes(action)) ? told : both;

export const orderTypesIn = ({ orderTypeList = [] }: Told): readonly OrderChoice[] =>
  orderTypeList.flatMap(({ orderType = '', orderTypeId = '', subOrderActionMappingList = [] }) =>
    subOrderActionMappingList.map(({ subOrderType = '', actionTypeList, gtdDetails }) => {
      const { minDate: earliest, maxDate: latest } = gtdDetails?.gtdDateDeatail ?? {};
      return {
        name: subOrderType || orderType,
        category: subOrderType ? orderType : (KT.Ebrk_Trade_OrderCategoryLabel() ?? texts.whatever),
        typeId: orderTypeId,
        subType: subOrderType,
        isAtMarketPrice: orderTypeId === 'M',
        isStopLoss: orderTypeId === 'S',
        actions: actionsIn(actionTypeList),
        goodTill: gtdDetails && { earliest, latest },
      };
    }),
  );

export const orderTypesFor = (action: Action, types: readonly OrderChoice[]): readonly OrderChoice[] =>
  types.filter(({ actions }) => actions.includes(action));
