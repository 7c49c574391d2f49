/** The phone's home sheet. */
import { press, tap } from './screen';
import { page } from './start';

export const homeSheet = () => page.getByRole('dialog', { name: "Phone's home" });

/** Taps something on the sheet, wherever the customer is, and waits until it has given way. */
export async function takeWay(label: string): Promise<void> {
  if (!(await homeSheet().isVisible())) await press("Phone's home");
  await tap(homeSheet().getByRole('button', { name: label, exact: true }));
  await homeSheet().waitFor({ state: 'hidden' });
}
