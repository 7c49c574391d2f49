/** A service that has a row is called by it. The compiler can't hold the ways for services without one to that. */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { forms, services } from '#bank/services';
import { root } from './site';

const calls =
  /\.(?:post|postAlt|get|getFile|requestWithoutRow|postFormData|postFormDataAlt|stepWithoutRow|order)(?:<[^()]*>)?\(\s*'([\w-]+)',\s*'([\w-]+)'/g;

/** The calls in these files that go by no row, though there is one: a line each. */
export const calledWithoutRow = (files: readonly string[]): string[] =>
  files
    .filter((file) => /^src\/(?!.*\.test\.ts$)/.test(file))
    .flatMap((file) =>
      [...readFileSync(join(root, file), 'utf8').matchAll(calls)]
        .map(([, group, operation]) => `${group}/${operation}`)
        .filter((name) => name in services || name in forms)
        .map((name) => `${file}: ${name} has a row in src/bank, and is called by that`),
    );
