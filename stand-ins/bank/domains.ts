import type { Answers } from './answer';
import { common } from './answers/common';
import { signOn } from './answers/sign-on';

/** The domains that answer for the bank. A new one adds its line. */
export const domains: readonly Answers[] = [common, signOn];
