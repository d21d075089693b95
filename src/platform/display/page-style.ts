// The phone's system draws the focus of an attached keyboard itself, and its dialogs.
export function setPageColors(_colors: Readonly<Record<string, string>>) {}
