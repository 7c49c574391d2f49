import { expect, it, vi } from 'vitest';
import { Sandbox } from './hub';

it('joins the modules of a page until they stop listening', () => {
  const [list, details] = [new Sandbox(), new Sandbox()];
  const show = vi.fn();
  list.startListening({ getFlowData: () => 'flow', show });
  details.startListening({ getFlowData: () => undefined });

  expect(new Sandbox().publish('getFlowData')).toBe('flow');
  new Sandbox().publish('show', 1);
  list.stopListening();
  new Sandbox().publish('show', 2);
  expect(show.mock.calls).toEqual([[1]]);
});
