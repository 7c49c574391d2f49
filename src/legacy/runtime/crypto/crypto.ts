import { encryptData } from './rsa';

export const record = {};

export const globals = { zorve2e: { encryptData } };
