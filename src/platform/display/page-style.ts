// The phone's system draws the focus of an attached keyboard itself.
export {};
