export { begin, showSteps } from '#legacy/runtime/steps/show-steps';
