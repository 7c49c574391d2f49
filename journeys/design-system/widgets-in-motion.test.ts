/*
 * Drives samples that move by themselves or answer to a touch, and reads what they tell their
 * surroundings through reportsOf. The stories run on animations of the browser, which the tests
 * finish or inspect instead of waiting for the time to pass.
 */
import { expect, it } from 'vitest';
import { openSample, reportsOf } from '../support/samples';

it('plays one story after the other by itself, unless less motion is asked for', async () => {
  const sample = await openSample('stories-v2', 'Stories');
  // Finishing an animation jumps to its end, which counts as its time having run out. The number
  // returned tells how many there were: 0 with reduced motion, 1 without.
  const runOut = () =>
    sample.evaluate((stories) => stories.getAnimations({ subtree: true }).map((one) => one.finish()).length);
  await sample.page().emulateMedia({ reducedMotion: 'reduce' });
  expect(await runOut()).toBe(0);
  await sample.page().emulateMedia({ reducedMotion: 'no-preference' });
  expect(await runOut()).toBe(1);
  await sample.getByText('Mostly on the move', { exact: true }).waitFor();
  expect(await reportsOf(sample)).toEqual([expect.stringContaining('goToSelectedStory')]);
});

it('holds a story whose button was taken, until the customer turns it', async () => {
  const sample = await openSample('stories-v2', 'Stories');
  // Gives undefined while the current story has no bar or no animation, so it has to be polled
  // rather than read once.
  const clock = () =>
    sample.evaluate(
      (stories) => stories.querySelector('[aria-current=true] .lv-bar-track')?.getAnimations()[0]?.playState,
    );
  await sample.page().emulateMedia({ reducedMotion: 'no-preference' });
  await sample.getByRole('button', { name: 'Share' }).click();
  await expect.poll(clock).toBe('paused');
  // Turning to another story by hand is what releases the hold; the clock that runs afterwards
  // belongs to the story then marked as current.
  await sample.locator('.itemNextIcon').click();
  await expect.poll(clock).toBe('running');
});

it('reports the marker that is tapped on the map of the locator', async () => {
  const sample = await openSample('atm-locator-v2', 'Found');
  await sample.getByRole('button', { name: 'Old Market' }).tap();
  await expect.poll(() => reportsOf(sample)).toEqual([expect.stringMatching(/markerClicked.*Old Market/)]);
});
