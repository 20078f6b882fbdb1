console.log('bald');
