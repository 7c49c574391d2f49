/*
 * Checks which receiver of the page, if any, a scanned bill reaches. Each row names a global, the
 * scan handed to it and the one call expected, with undefined for a scan that nobody may hear. KT
 * is replaced by a listener that records calls on whatever path, so a call to the wrong receiver
 * shows as well.
 */
import { expect, it } from 'vitest';
import { globals } from './barcodes';

const barcodeNumber = '20260000000125000400';
const bill = (scanType: string, fromPage?: string) => ({ scanType, fromPage, barcodeNumber });

it.each([
  ['OBPNativeScanSuccess', bill('default', 'OBP'), ['KT.obpScanBarCodeCallBack', bill('default', 'OBP'), '']],
  [
    'OBPNativeScanSuccess',
    bill('default', 'AddPayee'),
    ['KT.pym.nativeScanCallbackObpAddPayee', bill('default', 'AddPayee')],
  ],
  ['OBPNativeScanSuccess', bill('default', 'first'), undefined],
  ['OBPNativeScanSuccess', bill('second', 'OBP'), ['KT.pnt.obpNativScanCallback2', bill('second', 'OBP')]],
  ['OBPNativeScanSuccess', bill('fourth', 'OBP'), undefined],
  ['scanSuccessEfisc', bill('default'), ['KT.Sandbox.publish', 'epay-processScanInput', bill('default')]],
  ['scanSuccessEfisc', bill('second'), ['KT.Sandbox.publish', 'epay-updateAmount', bill('second')]],
  ['scanSuccessEfisc', bill('third'), undefined],
] as const)('%s(%o) calls %o', (name, scan, call) => {
  const heard: unknown[] = [];
  const listen = (path: string): object =>
    new Proxy(class {}, {
      get: (_, member) => listen(`${path}.${String(member)}`),
      apply: (_target, _owner, values) => heard.push([path, ...values]),
      // A new Sandbox keeps its path, so publish is heard as KT.Sandbox.publish.
      construct: () => listen(path),
    });
  Object.assign(globalThis, { KT: listen('KT') });
  globals[name](scan);
  expect(heard).toEqual(call ? [call] : []);
});
