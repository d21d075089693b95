// The player's native half isn't there in Node. This one stands still until a test sends its events with `emit`.
const { createElement, useState } = require('react');
const { View } = require('react-native');

const players = [];

function createPlayer(uri) {
  const listeners = new Set();
  const player = {
    uri,
    currentTime: 0,
    duration: 0,
    playing: false,
    play() {
      player.playing = true;
    },
    pause() {
      player.playing = false;
    },
    addListener(name, listener) {
      const entry = { name, listener };
      listeners.add(entry);
      return { remove: () => listeners.delete(entry) };
    },
    emit(name, event) {
      for (const entry of [...listeners]) if (entry.name === name) entry.listener(event);
    },
  };
  players.push(player);
  return player;
}

module.exports = {
  players,
  useVideoPlayer: (uri) => useState(() => createPlayer(uri))[0],
  VideoView: () => createElement(View),
};
