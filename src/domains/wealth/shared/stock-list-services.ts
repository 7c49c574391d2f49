import type { LumoraService } from '#lumora/stores/lumora-service';

declare module '#lumora/stores/values' {
  interface SharedValues {
    /** The phone's own app has opened the pages on shares. */
    isWESLEBRKFlow: boolean;
  }
}

/** Pages that the phone's own app has opened ask for the same by other names. */
const services = {
  here: {
    waiting: 'ebrokerage/getTradeStatusList',
    holdings: 'ebrokerage/getStockHoldings',
    past: 'ebrokerage/getTransactionHistory',
  },
  native: {
    waiting: 'ebrokerage/brokerageTradeStatus',
    holdings: 'ebrokerage/brokerageRetrieveCustomerStockHoldings',
    past: 'ebrokerage/brokerageStockTransactionHistory',
  },
} as const;

export const stockListServices = (values: LumoraService) =>
  services[values.getValue('isWESLEBRKFlow') ? 'native' : 'here'];
