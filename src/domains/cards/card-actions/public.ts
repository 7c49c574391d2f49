export { type CardAction, CardActions } from './card-actions';
export { CardActionSheets } from './card-action-sheets';
