/*
 * Checks that a message given as markup keeps its formatting but loses its scripts, and that its
 * links go through the app's own handler.
 */
import { expect, it, vi } from 'vitest';
import { onOutsideLink } from '#base/markup';
import { place } from '../../testing/place';
import { Tooltip001 } from './tooltip-001';

it('shows the formatting of its message and nothing that runs, until it is closed', () => {
  const { find, tap } = place(Tooltip001, {
    showAlertBox: true,
    enableHtml: true,
    content: '<b onclick="x()">Now</b><script>x()</script>',
  });
  expect(find('.markup')?.innerHTML).toBe('<b>Now</b>');
  // Nothing listens to `closeAlertBox` here, so the bubble has to close itself.
  tap('button');
  expect(find('.markup')).toBeNull();
});

it('does not let a link in its message take the place of the app', () => {
  const open = vi.fn();
  // The handler gets the link's text first, then its address.
  onOutsideLink(open);
  const content = '<a href="https://x.test/">Terms</a>';
  const { tap } = place(Tooltip001, { showAlertBox: true, enableHtml: true, content });
  tap('a');
  expect(open).toHaveBeenCalledWith('Terms', 'https://x.test/');
});
