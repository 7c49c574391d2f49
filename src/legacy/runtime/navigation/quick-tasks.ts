import type { Account } from '../profile/profile';

/** What a customer can do with an account from its details. */
interface QuickTask {
  readonly label: string;
  readonly isFor: (account: Account) => boolean;
  readonly open: (account: Account) => void;
}

const tasks: QuickTask[] = [];

/** Page families add theirs in their `entry.ts`. */
export const addQuickTasks = (...added: readonly QuickTask[]): void => void tasks.push(...added);

export const quickTasksFor = (account: Account): readonly QuickTask[] =>
  tasks.filter(({ isFor }) => isFor(account));
