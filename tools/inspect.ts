/**
 * Types, templates and lint of some folders or files: `tsx tools/inspect.ts src/bridge`. Compiler and linter share
 * one program, which holds only what these need.
 */
import { join } from 'node:path';
import {
  createCompilerHost,
  formatDiagnostics,
  NgtscProgram,
  OptimizeFor,
  readConfiguration,
} from '@angular/compiler-cli';
import { ESLint } from 'eslint';
import ts from 'typescript';
import { misplacedInBusiness } from './business';
import { root } from './site';
import { filesIn, neededFor, read, sourcesIn, templatesIn } from './sources';
import { factsIn } from './texts';

const paths = process.argv.slice(2);
const files = paths.flatMap(sourcesIn);
const isTexts = (file: string) => /^src\/.*(\.en|\/texts)\.json$/.test(file);
const inProject = (file: string) => join(root, file);

const { options } = readConfiguration(inProject('tsconfig.json'), { noEmit: true });
const angular = new NgtscProgram(
  [...neededFor(files)].map(inProject),
  options,
  createCompilerHost({ options }),
);
const program = angular.getTsProgram();
const sources = files.flatMap((file) => program.getSourceFile(inProject(file)) ?? []);

const typeErrors = sources.flatMap((source) => [
  ...angular.getTsSyntacticDiagnostics(source),
  ...angular.getTsSemanticDiagnostics(source),
]);

const linter = new ESLint({
  cwd: root,
  warnIgnored: false,
  overrideConfig: {
    files: ['**/*.ts'],
    languageOptions: { parserOptions: { projectService: false, programs: [program] } },
  },
});
const lint = await linter.lintFiles([...files, ...paths.flatMap(templatesIn)]);

// Asked file by file, templates are judged whatever else is wrong; Angular's own command stops at the first kind of error.
const templateErrors = sources.flatMap((source) =>
  angular.compiler.getDiagnosticsForFile(source, OptimizeFor.WholeProgram),
);

const errors = [...typeErrors, ...templateErrors].filter(
  ({ category }) => category === ts.DiagnosticCategory.Error,
);
process.stdout.write(formatDiagnostics(errors));
process.stdout.write(await (await linter.loadFormatter()).format(lint));
const texts = paths.flatMap(filesIn).filter(isTexts);
const faults = [
  ...misplacedInBusiness(files),
  ...texts.flatMap((file) => factsIn(file, JSON.parse(read(file)))),
];
for (const fault of faults) process.stdout.write(`${fault}\n`);
process.exitCode = errors.length + faults.length > 0 || lint.some(({ errorCount }) => errorCount > 0) ? 1 : 0;
