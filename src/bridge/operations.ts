/**
 * Every operation of the bridge, by the name under which the page has it. A family of operations is a table
 * in `families`; what the stand-in phone answers to its rows stands in `stand-ins/phone/answers`.
 */
import { textToBase64 } from '#base/crypto/base64';
import * as encryption from './families/encryption';
import * as screen from './families/screen';
import * as store from './families/store';
import * as webViews from './families/web-views';

export const globals = {
  b64EncodeUnicode: textToBase64,
  /** Takes diagnostic lines and drops them: they may hold secrets. */
  conLog: (_line: string): void => {},
  ...encryption.globals,
  ...screen.globals,
  ...webViews.globals,
};

export const members = {
  ...encryption.members,
  ...screen.members,
  ...store.members,
  ...webViews.members,
};
