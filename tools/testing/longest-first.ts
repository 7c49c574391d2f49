import { BaseSequencer, type TestSpecification } from 'vitest/node';

/** They walk through the whole app, and would keep the run waiting if they began late. */
const long = /journeys\/(ways-|leaks|design-system\/(every-page|samples))|page-faults/;

export class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const sorted = await super.sort(files);
    return sorted.toSorted((a, b) => Number(long.test(b.moduleId)) - Number(long.test(a.moduleId)));
  }
}
