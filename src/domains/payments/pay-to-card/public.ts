export type { PayableCard } from './accounts';
export { CardPaymentApiService } from './card-payment-api-service';
export { PayableCards } from './parts/payable-cards';
