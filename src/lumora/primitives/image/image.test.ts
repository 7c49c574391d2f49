/*
 * Renders the picture with given inputs and checks the address that its `img` gets, then what
 * stands in when loading fails. Each test goes through `draw`, which sets the inputs by name
 * before the first render.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { Image } from './image';

function draw(inputs: Partial<Image>) {
  const fixture = TestBed.createComponent(Image);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  return { fixture, element: fixture.nativeElement as HTMLElement };
}

// Only the first and last rows get the asset folder. "javascript:x()" matches none of the prefixes
// of a whole address, so it counts as a file's name.
it.each<[Partial<Image>, string]>([
  [
    { image: 'gold card.png', specificImageFolder: 'cards', subImageFolder: 'HK' },
    '/r47/assets/images/cards/HK/gold%20card.png',
  ],
  [{ image: 'AAAA', type: 'base64', imageType: 'svg' }, 'data:image/svg+xml;base64,AAAA'],
  [{ image: '/offers/1.png', specificImageFolder: 'cards' }, '/offers/1.png'],
  [{ image: 'javascript:x()' }, '/r47/assets/images/javascript:x()'],
])('finds %j', (inputs, address) => {
  expect(draw(inputs).element.querySelector('img')?.getAttribute('src')).toBe(address);
});

it('draws something in place of a file that does not load, and tries the next one', () => {
  const { fixture, element } = draw({ image: 'Celebration.png' });
  element.querySelector('img')?.dispatchEvent(new Event('error'));
  fixture.detectChanges();
  expect(element.querySelector('img, svg')?.localName).toBe('svg');
  // A changed `image` clears `failed`; without that the drawing would stay.
  fixture.componentRef.setInput('image', 'other.png');
  fixture.detectChanges();
  expect(element.querySelector('img, svg')?.localName).toBe('img');
});
