/** Answers to questions that are put one after the other. Each waits until its question has come. */
import { press, read, tap, type } from './screen';
import { page } from './start';

export async function writeAnswer(question: string, label: string, text: string): Promise<void> {
  await read(question);
  await type({ [label]: text });
  await press('Send');
}

export async function tapAnswer(question: string, answer: string): Promise<void> {
  await read(question);
  await tap(page.getByRole('button', { name: answer, exact: true }).last());
}

export async function pickAnswer(question: string, label: string, option: string): Promise<void> {
  await read(question);
  await page.getByLabel(label, { exact: true }).selectOption({ label: option });
  await press('Send');
}
