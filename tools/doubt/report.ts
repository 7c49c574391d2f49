/** Tells what has been found on the ways that are asked for. Runs as a test, since it needs what the tests of services stand on. */
import { inject, it } from 'vitest';
import { doubtsOf } from './doubts';
import { type Finding, findingsOn } from './findings';
import { explore, walk } from './road';
import { startsFor } from './starts';

const mostNamed = 3;

const say = (line: string) => process.stdout.write(`${line}\n`);

// A timeout of 0 switches off the time limit, since each doubt costs a whole walk.
it('walks the ways with these words', { timeout: 0 }, async () => {
  const { starts, registry } = await startsFor(inject('words'), inject('market'));
  if (starts.length === 0) say('No way has these words.');
  for (const start of starts) {
    const { plain, lessons } = await explore(start, registry);
    // Doubts come only from what the bank said on the plain road, so a service that it never
    // called gets none.
    const doubts = [...plain.replies].flatMap(([service, data]) => doubtsOf(service, data));
    const end = plain.scenes.at(-1);
    say(`\n${start.market}, ${start.way.label}: to "${end?.lines[0]}", with ${doubts.length} doubts`);
    // The lessons go along so that each walk avoids the same choices as the plain road. Otherwise
    // a difference could come from another choice and not from the doubt.
    const found = await findingsOn(plain, doubts, (doubt) => walk(start, registry, { doubt, lessons }));
    tell(
      'Nobody should meet this:',
      found.filter(({ isFault }) => isFault),
    );
    tell(
      'Also different:',
      found.filter(({ isFault }) => !isFault),
    );
  }
});

function tell(title: string, findings: readonly Finding[]): void {
  if (findings.length === 0) return;
  say(`\n  ${title}`);
  for (const { words, doubts } of findings) {
    // With 5 doubts, three are told and "and 2 more" follows. With 3 or fewer this is 0 or less,
    // and the last line is left out.
    const more = doubts.length - mostNamed;
    say(`  - ${words}`);
    for (const { service, told } of doubts.slice(0, mostNamed)) say(`      ${service}: ${told}`);
    if (more > 0) say(`      and ${more} more`);
  }
}
