/** The ways in which an order can name its price. */
import type { Day } from '#base/days';
import { KT } from '#legacy/record/record';
import { texts } from './texts';

interface SubOrder {
  readonly subOrderType: string;
  readonly actionTypeList: readonly Action[];
  /** The days until which the order can wait. */
  readonly gtdDetails?: { readonly gtdDateDeatail: { readonly minDate: Day; readonly maxDate: Day } };
}

export type Action = 'BUY' | 'SELL';

export interface OrderType {
  readonly orderType: string;
  readonly orderTypeId: string;
  readonly subOrderActionMappingList: readonly SubOrder[];
}

/** As the customer chooses from them: those with a name of their own stand under that of their kind. */
export interface OrderChoice extends SubOrder {
  readonly orderType: string;
  readonly orderTypeId: string;
  readonly orderCategory: string;
}

const orderTypeFormatter = (types: readonly OrderType[]): readonly OrderChoice[] =>
  types.flatMap(({ orderType, orderTypeId, subOrderActionMappingList }) =>
    subOrderActionMappingList.map((sub) => ({
      ...sub,
      orderTypeId,
      orderType: sub.subOrderType || orderType,
      orderCategory: sub.subOrderType ? orderType : (KT.Ebrk_Trade_OrderCategoryLabel() ?? texts.whatever),
    })),
  );

export const orderTypesFor = (action: Action, types: readonly OrderType[]): readonly OrderChoice[] =>
  orderTypeFormatter(types).filter(({ actionTypeList }) => actionTypeList.includes(action));

export const atMarketPrice = 'M';
/** Has a price that sets it off, beside the one that it asks for. */
export const stopLoss = 'S';
