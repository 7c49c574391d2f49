/** Characters in a picture, which visitors copy to show that they are people. The answer stays with the flow. */
import { randomInt } from 'node:crypto';
import type { FormCall, Visitor } from './answer';
import { Refusal } from './refusal';
import { remember } from './sessions';

/** None that looks like another. */
const signs = 'ACDEFHJKLMNPRTUVWXY34679';
const length = 5;

const answers = remember((_flow: object) => ({ current: '' }));

/** A new picture, for the reply that shows it, and for who can't read the first: under the event "newCaptcha". */
export function drawCaptcha({ flow }: FormCall<Visitor>): { readonly captchaImage: string } {
  const drawn = Array.from({ length }, () => signs[randomInt(signs.length)] ?? '');
  answers(flow).current = drawn.join('');
  // Who reads the source of the picture has the answer: enough for a stand-in, and for the journeys.
  const letters = drawn.map((sign, place) => {
    const [x, y] = [28 + 40 * place, 50 + randomInt(-8, 9)];
    return `<text x="${x}" y="${y}" transform="rotate(${randomInt(-22, 23)} ${x} ${y})">${sign}</text>`;
  });
  const line = () =>
    `M0 ${randomInt(8, 64)}C80 ${randomInt(72)} 140 ${randomInt(72)} 220 ${randomInt(8, 64)}`;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 220 72" width="220" height="72">
<rect width="220" height="72" fill="#fff"/><path d="${line()}${line()}" fill="none" stroke="#667" stroke-width="2"/>
<g font-family="serif" font-size="40" font-weight="700" text-anchor="middle" fill="#223">${letters.join('')}</g></svg>`;
  return { captchaImage: `data:image/svg+xml;base64,${Buffer.from(svg).toString('base64')}` };
}

/** Whoever has copied it wrong gets another one. */
export function checkCaptcha(call: FormCall<Visitor>, field: string): void {
  const { current } = answers(call.flow);
  if (current && call.fields[field]?.trim().toUpperCase() === current) return;
  throw new Refusal('WRONG_CAPTCHA', 'These are not the characters in the picture. Please try these.', {
    details: drawCaptcha(call),
  });
}
