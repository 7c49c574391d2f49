/*
 * Checks how sandboxes reach one another through the list of subscriptions they share, and when a
 * listener drops out of it.
 */
import { Scope } from '#base/scope';
import { expect, it, vi } from 'vitest';
import { Sandbox } from './hub';

it('joins the modules of a page until they stop listening, or their scope ends', () => {
  const [list, details] = [new Sandbox(), new Sandbox()];
  const [show, scope] = [vi.fn(), new Scope()];
  list.startListening(scope, { getFlowData: () => 'flow', show });
  details.startListening(scope, { getFlowData: () => undefined });

  // The later listener answers undefined, which is passed over, so the earlier answer counts.
  expect(new Sandbox().publish('getFlowData')).toBe('flow');
  new Sandbox().publish('show', 1);
  list.stopListening();
  new Sandbox().publish('show', 2);
  details.startListening(scope, { show });
  scope.end();
  new Sandbox().publish('show', 3);
  expect(show.mock.calls).toEqual([[1]]);
});
