import { browserFunc } from './address';
import { blockPage, unblockUI } from './loader';

export const record = { browserFunc };

export const globals = { blockPage, unblockUI };
