import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { Tooltip001 } from './tooltip-001';

it('shows the formatting of its message and nothing that runs, until it is closed', () => {
  const { find, tap } = place(Tooltip001, {
    showAlertBox: true,
    enableHtml: true,
    content: '<b onclick="x()">Now</b><script>x()</script>',
  });
  expect(find('.markup')?.innerHTML).toBe('<b>Now</b>');
  tap('button');
  expect(find('.markup')).toBeNull();
});
