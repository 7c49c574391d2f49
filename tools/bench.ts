/** `npm run bench`: runs every file in `benchmarks`, or those that are named. They print figures; none can fail on one. */
import { readdir } from 'node:fs/promises';
import { join, parse } from 'node:path';
import { buildSite } from './build-site';

const folder = join(import.meta.dirname, 'benchmarks');
const asked = process.argv.slice(2);
const names = asked.length > 0 ? asked : (await readdir(folder)).map((file) => parse(file).name);

await buildSite();
// One after another: each wants the machine for itself.
for (const name of names) {
  console.log(`\n${name}`);
  await import(join(folder, `${name}.ts`));
}
