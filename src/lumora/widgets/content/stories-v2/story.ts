import type { Aria } from '../../../primitives/core/aria';

export interface StoryButton {
  readonly title?: string;
  readonly storyButtonAria?: Aria;
  /** Comes back with the tap, for analytics. */
  readonly trackAction?: string;
}

export interface Story {
  readonly titleStory?: string;
  readonly descStory?: string;
  readonly imgSrc?: string;
  readonly storyButtons?: readonly StoryButton[];
  readonly a11yUIUXAria?: { readonly titleStoryAria?: Aria; readonly descStoryAria?: Aria };
}

/** One story back, or one on. */
export type Turn = -1 | 1;
