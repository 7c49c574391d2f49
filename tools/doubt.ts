/**
 * `npm run doubt -- cards/temporary-limit`: walks the ways whose feature's folder, group or label has these words, and
 * then again and again while the bank says one thing otherwise. Tells what that changes for the customer. A market may
 * follow, as in `npm run doubt -- "Buy a fund" SG`.
 */
import { type Reporter, startVitest } from 'vitest/node';
import { root } from './site';
import { templates } from './templates';

declare module 'vitest' {
  interface ProvidedContext {
    words: string;
    market: string;
  }
}

const [words, market = ''] = process.argv.slice(2);
if (!words) {
  console.error('Say which features, as in: npm run doubt -- cards/temporary-limit');
  process.exit(1);
}

function tell(errors: readonly { readonly message: string; readonly stack?: string }[] = []): void {
  for (const { stack, message } of errors) console.error(stack ?? message);
  if (errors.length > 0) process.exitCode = 1;
}

/** The report itself tells what is found. */
const onlyFailures: Reporter = {
  onTestModuleEnd: (file) => tell(file.errors()),
  onTestCaseResult: (test) => tell(test.result().errors),
  onTestRunEnd: (_, errors) => tell(errors),
};

const vitest = await startVitest(
  'test',
  [],
  {
    config: false,
    root,
    watch: false,
    include: ['tools/doubt/report.ts'],
    environment: './tools/testing/environment.ts',
    environmentOptions: { hasBankBeside: true },
    globalSetup: ['tools/testing/dom-script.ts'],
    setupFiles: ['tools/testing/shared-page.ts', 'tools/testing/session.ts'],
    pool: 'threads',
    silent: true,
    reporters: [onlyFailures],
    provide: { words, market },
  },
  { plugins: [templates()] },
);
await vitest.close();
