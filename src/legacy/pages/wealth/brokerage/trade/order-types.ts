/** The ways in which an order can name its price. */
import type { EntryOf, StepReply } from '#bank/calls';
import { KT } from '#legacy/record/record';
import { texts } from './texts';

type Types = StepReply<'ebrkTradeRefresh/ktro_ebrk_tradesetuplandingrefresh', 'getTrade'>['orderTypeList'];

export type Action = 'BUY' | 'SELL';

/** As the customer chooses from them: those with a name of their own stand under that of their kind. */
export interface OrderChoice extends Omit<
  EntryOf<EntryOf<Types>['subOrderActionMappingList']>,
  'subOrderType'
> {
  readonly orderType: string;
  readonly orderTypeId: string;
  readonly orderCategory: string;
  readonly subOrderType: string;
}

export const orderTypeFormatter = (types: Types = []): readonly OrderChoice[] =>
  types.flatMap(({ orderType = '', orderTypeId = '', subOrderActionMappingList = [] }) =>
    subOrderActionMappingList.map(({ subOrderType = '', ...sub }) => ({
      ...sub,
      orderTypeId,
      subOrderType,
      orderType: subOrderType || orderType,
      orderCategory: subOrderType ? orderType : (KT.Ebrk_Trade_OrderCategoryLabel() ?? texts.whatever),
    })),
  );

export const orderTypesFor = (action: Action, types: readonly OrderChoice[]): readonly OrderChoice[] =>
  types.filter(({ actionTypeList }) => actionTypeList?.includes(action) ?? true);

export const atMarketPrice = 'M';
/** Has a price that sets it off, beside the one that it asks for. */
export const stopLoss = 'S';
