import { beforeEach, expect, it, vi } from 'vitest';
import { makeJsBridge } from './js-bridge';

const shown: string[] = [];
beforeEach(() => {
  shown.length = 0;
  Object.assign(globalThis, { nativePlugin: { show: (request: string) => shown.push(request) } });
});

it('asks with the arguments alone when nobody waits', () => {
  makeJsBridge().execute('show');
  expect(shown).toEqual(['{"callbackId":null,"args":[]}']);
});

it.each(['hide', 'toString', 'constructor'])('refuses %s, which the phone does not have', (name) => {
  expect(() => makeJsBridge().execute(name, [], () => {})).toThrow(`Method: ${name} does not exist`);
});

it('keeps a callback until its last answer', () => {
  vi.useFakeTimers({ now: 7 });
  const bridge = makeJsBridge();
  const [first, second] = [vi.fn(), vi.fn()];
  expect(() => bridge.execute('hide', [], first)).toThrow();
  bridge.execute('show', ['a'], first);
  bridge.execute('show', [], second);
  expect(shown).toEqual([
    '{"callbackId":"showcb_1_7","args":["a"]}',
    '{"callbackId":"showcb_2_7","args":[]}',
  ]);

  bridge.sendResult('showcb_1_7', null, 1, false);
  bridge.sendResult('showcb_1_7', null, 2, true);
  bridge.sendResult('showcb_1_7', null, 3, true);
  expect(first.mock.calls).toEqual([
    [null, 1],
    [null, 2],
  ]);
  bridge.close('showcb_2_7');
  bridge.sendResult('showcb_2_7', null, 1, true);
  expect(second).not.toHaveBeenCalled();
  vi.useRealTimers();
});
