/*
 * Presses the button of a list and follows the focus while rows arrive in two batches.
 */
import { expect, it, vi } from 'vitest';
import { followFurtherRows } from './further-rows';

it('reads on at the first new row, also where the button goes with the last ones', async () => {
  followFurtherRows();
  document.body.innerHTML = `
    <div data-role="page"><ul><li>Rent</li><li>Water</li></ul><button class="shows-more">More</button></div>`;
  const button = document.querySelector('button');
  const list = document.querySelector('ul');
  button?.click();
  button?.remove();
  list?.insertAdjacentHTML('beforeend', '<li>Gas</li><li>Power</li>');
  await vi.waitFor(() => expect(document.activeElement?.textContent).toBe('Gas'));
  // Focusing "Gas" has ended the watch, so this row must not move the focus. The timeout lets any
  // observer callback run before the check.
  list?.insertAdjacentHTML('beforeend', '<li>Phone</li>');
  await new Promise((done) => setTimeout(done));
  expect(document.activeElement?.textContent).toBe('Gas');
});
