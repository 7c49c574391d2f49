export { CardPaymentApiService } from './card-payment-api-service';
