import { beforeEach, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { globals, members } from './documents';

let asked: Asked[];
beforeEach(() => {
  asked = recordPhone();
});

const texts = <Tuple extends readonly string[]>(length: Tuple['length']) =>
  Array.from({ length }, (_, place) => `${place + 1}`) as unknown as Tuple;
const fourteen = texts<Parameters<typeof globals.openPDF>>(14);

it("fills in what the container leaves out of the viewer's session", () => {
  const [succeed, fail] = [vi.fn(), vi.fn()];
  globals.r47OpenPDF(...fourteen, succeed, fail);
  globals.r47OpenPDF(...fourteen, succeed, fail, 9, 'yes', null, ['Close']);
  const prompt = {
    popupTimeout: 360_000,
    popupTitle: 'Session',
    popupMessage: 'Session about to expire. Extend?',
    popupOkMessage: 'OK',
    popupCancelMessage: 'Cancel',
  };
  expect(asked.map(({ args }) => args)).toEqual([
    [...fourteen, 'true', 360_000, 'no', prompt, undefined],
    [...fourteen, 'true', 9, 'yes', prompt, ['Close']],
  ]);
  asked[0]?.success?.('shown');
  asked[1]?.error?.('offline');
  expect([succeed.mock.calls, fail.mock.calls]).toEqual([[['shown']], [['offline']]]);
});

it('tells the callbacks of a titled document apart, though the failure comes first', () => {
  const [fail, succeed] = [vi.fn(), vi.fn()];
  const [a, b, c, d, e, f, g, h, i, j, k, l] = fourteen;
  globals.showEcdPdf(a, b, c, d, e, f, g, h, i, j, k, l, fail, succeed);
  expect(asked[0]?.args).toEqual(fourteen.slice(0, 12));
  asked[0]?.success?.('shown');
  asked[0]?.error?.('offline');
  expect([succeed.mock.calls, fail.mock.calls]).toEqual([[['shown']], [['offline']]]);
});

it('opens a statement from its data or its address, and nothing else', () => {
  const callback = vi.fn();
  const displayData = new Proxy({}, { get: (_, name) => name }) as never;
  members.openPdfInViewer({ identifier: 'STMT_WITH_URL', displayData, npsEnabled: true }, callback);
  expect(asked[0]?.name).toBe('PDFDownloaderPlugin.openPDF');
  expect(asked[0]?.args).toHaveLength(16);
  expect(asked[0]?.args).toMatchObject({
    0: 'pdfUrl',
    7: 'eStmtDownloadAndroidInfo',
    13: 'settings',
    15: true,
  });

  const data = { binaryData: 'JVBERg==', displayData: { pdfHeaderLabel: 'May', pdfFileName: 'may.pdf' } };
  members.openPdfInViewer({ identifier: 'STMT_WITH_DATA', ...data, npsEnabled: false }, callback);
  expect(asked[1]).toMatchObject({
    name: 'PDFDownloaderPlugin.r47openPDF',
    args: [data.binaryData, data.displayData, false],
  });

  for (const request of [null, undefined, { identifier: 'constructor' } as never])
    members.openPdfInViewer(request, callback);
  expect(asked).toHaveLength(2);
  expect(callback.mock.calls).toEqual(Array(3).fill(['No matching identifier added.', null]));
});
